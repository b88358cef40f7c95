/*
 * Connects the tip button once the base window has started. A press then sends ShowPanel with the
 * Info type through the window's own Event.
 */
#include "projects/samples/pages/WindowHome.h"

#include "engine/objects/Type.h"
#include "ui/views/UTExtensions.h"
#include "ui/windows/PanelType.h"

namespace Morvik::Samples {

void WindowHome::WhenStarted() {
  UTWindow::WhenStarted();
  UTExtensions::SafeSetPress(buttonTip, this, &WindowHome::ShowTip);
}

void WindowHome::ShowTip() { Event(Message::ShowPanel, {PanelType::Info}); }

void WindowHome::Describe(engine::Type& type) { type.Field("buttonTip", &WindowHome::buttonTip); }
ENGINE_TYPE(WindowHome)

}  // namespace Morvik::Samples
