// The menu button; its scene file says all.
#include "shared/interface/widget.hpp"

static const ModuleClass<Widget> menu_button("interface/int_button_menu/int_button_menu");
