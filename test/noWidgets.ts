/* Stands in for the widgets of a toolbar that no screen has. */
export {}
