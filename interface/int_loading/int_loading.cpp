// A sign for a loading screen.
#include "shared/interface/widget.hpp"

namespace {
class LoadingSign : public Widget {};
const WidgetClass<LoadingSign> loading_sign("int_loading");
}  // namespace
