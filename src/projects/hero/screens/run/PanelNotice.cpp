/*
 * Restarts a notice when InformerShow names one of its pages: it closes, vibrates if Vibration is
 * above 0, and shows again.
 */
#include "projects/hero/screens/run/PanelNotice.h"

#include "projects/hero/screens/HeroScreens.h"

namespace Morvik {

void PanelNotice::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  if (message != Message::InformerShow || !CheckPage(parameters.Get<Page>())) return;
  Close();
  if (Vibration() > 0) HeroScreens::Vibrate(Vibration());
  Show(true, parameters);
}

}  // namespace Morvik
