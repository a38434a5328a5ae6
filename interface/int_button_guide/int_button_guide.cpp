// The guide button; its scene file says all.
#include "shared/interface/widget.hpp"

static const ModuleClass<Widget> guide_button("interface/int_button_guide/int_button_guide");
