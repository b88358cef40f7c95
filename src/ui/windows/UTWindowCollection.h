#pragma once

#include "ui/windows/WindowCollection.h"
#include "ui/windows/WithViews.h"

namespace Morvik {

extern template class WithViews<WindowCollection>;

// A window that lists a collection and is animated by views.
class UTWindowCollection : public WithViews<WindowCollection> {};

}  // namespace Morvik
