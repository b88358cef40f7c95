#pragma once

#include "ui/framework/windows/WindowCollection.h"
#include "ui/framework/windows/WithViews.h"

namespace Morvik {

extern template class WithViews<WindowCollection>;

// A window that lists a collection and is animated by views.
class UTWindowCollection : public WithViews<WindowCollection> {};

}  // namespace Morvik
