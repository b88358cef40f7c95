/*
 * Hands `url` to the device once the press has played, after the base class has done its own part.
 */
#include "ui/controls/UIButtonURL.h"

#include "engine/device/Device.h"
#include "engine/objects/Type.h"

namespace Morvik {

void UIButtonURL::OnTweenComplete() {
  UIButtonBase::OnTweenComplete();
  engine::Client::Current().Of<engine::Device>().OpenAddress(url);
}

void UIButtonURL::Describe(engine::Type& type) { type.Field("url", &UIButtonURL::url); }
ENGINE_TYPE(UIButtonURL)

}  // namespace Morvik
