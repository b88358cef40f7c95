/*
 * Accepts a released Escape for a page only if that page was on top, with no panel open, in the
 * previous frame too.
 */
#include "projects/skelvane/screens/frame/TopmostEscape.h"

#include <utility>

#include "core/services/OptionalServices.h"
#include "engine/scene/Client.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "ui/windows/EscapeKey.h"
#include "ui/windows/PanelType.h"

namespace Morvik {

bool TopmostEscape::IsReleased(Page page) {
  IUI* ui = OptionalServices::UI();
  if (!ui || ui->CurrentPage() != page || ui->CurrentPanel() != PanelType::None) return false;
  engine::Client& client = engine::Client::Current();
  // With 41 stored in frame 42 this is true; a covered frame leaves an older number.
  const bool wasOnTop = std::exchange(lastFrameOnTop_, client.clock.Frame()) == client.clock.Frame() - 1;
  return wasOnTop && EscapeKey::IsReleased();
}

}  // namespace Morvik
