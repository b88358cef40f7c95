#pragma once

#include "ui/windows/WithViews.h"

namespace Morvik {

extern template class WithViews<Window>;

// A window that is animated by views.
class UTWindow : public WithViews<Window> {};

}  // namespace Morvik
