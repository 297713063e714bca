/**
 * Spots phone numbers and attempts to deal outside ZUVO in what people write to each other, where
 * neither their money nor their booking would be protected.
 */

const LEVELS = ['none', 'low', 'medium', 'high'] as const
export type LeakageLevel = (typeof LEVELS)[number]

const PATTERNS = [
  { name: 'phone_ke', level: 'high', pattern: /(?:0|254)[17]\d{8}/ },
  { name: 'phone_ug', level: 'high', pattern: /256[37]\d{8}/ },
  { name: 'phone_tz', level: 'high', pattern: /255[67]\d{8}/ },
  { name: 'phone_rw', level: 'high', pattern: /250[78]\d{8}/ },
  { name: 'pay_direct', level: 'high', pattern: /\bpay (?:me )?directly\b/i },
  {
    name: 'bypass',
    level: 'high',
    pattern: /\b(?:bypass|avoid)\b.{0,20}\b(?:zuvo|fees?|app)\b/i,
  },
  {
    name: 'mpesa_direct',
    level: 'high',
    pattern: /\bsend\b.{0,20}\bm-?pesa\b.{0,20}\bdirect/i,
  },
  {
    name: 'whatsapp',
    level: 'medium',
    pattern: /\b(?:whatsapp|whats app|wa\.me|wa\.link)\b/i,
  },
  { name: 'call_text_me', level: 'medium', pattern: /\b(?:call|text|sms) me\b/i },
  { name: 'pay_outside', level: 'medium', pattern: /\bpay\b.{0,15}\boutside\b/i },
  { name: 'till_paybill', level: 'medium', pattern: /\b(?:till no|till number|paybill)\b/i },
  { name: 'cash_only', level: 'medium', pattern: /\bcash only\b/i },
  { name: 'ping_me', level: 'low', pattern: /\b(?:ping me|reach me on)\b/i },
  {
    name: 'my_number',
    level: 'low',
    pattern: /\bmy (?:phone |mobile )?(?:number|no)\.? is\b/i,
  },
] as const satisfies { name: string; level: LeakageLevel; pattern: RegExp }[]
export type LeakagePattern = (typeof PATTERNS)[number]['name']

/** "0712 345-678" becomes "0712345678": digits are often spaced out to slip through. */
export const normalizeForLeakage = (text: string): string =>
  text.replace(/(\d)[\s.\-–]+(?=\d)/g, '$1')

export function detectLeakage(text: string): { level: LeakageLevel; matched: LeakagePattern[] } {
  const normalized = normalizeForLeakage(text)
  const matches = PATTERNS.filter(({ pattern }) => pattern.test(normalized))
  const rank = Math.max(0, ...matches.map(({ level }) => LEVELS.indexOf(level)))
  return { level: LEVELS[rank] ?? 'none', matched: matches.map(({ name }) => name) }
}

/** What follows when somebody does it again and again. */
export function leakageEscalation(detections: number): 'none' | 'warn' | 'review' | 'suspend' {
  if (detections >= 10) return 'suspend'
  if (detections >= 5) return 'review'
  return detections >= 3 ? 'warn' : 'none'
}
