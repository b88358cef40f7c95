/*
 * Shows a gained price with its text and sprite, then leaves either by closing or by requesting
 * another page. AfterShow stores the gain and the page to return to; a click on the exit button
 * plays a sound and a scale tween, and the tween's callback, Leave, decides the way out from
 * fromPage_.
 */
#include "projects/merge/screens/gains/WindowIPriceCongratulateDunmarrow.h"

#include <algorithm>

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "economy/prices/IPrice.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "media/tweens/TweenExtensions.h"
#include "projects/merge/screens/shop/ShopWallet.h"

namespace Morvik {

void WindowIPriceCongratulateDunmarrow::Init() {
  Window::Init();
  // The handler is added here and not in AfterShow, where each further showing would add it again.
  if (btnExit) btnExit->clicked.Add(this, &WindowIPriceCongratulateDunmarrow::OnExitClick);
}

void WindowIPriceCongratulateDunmarrow::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  ShopWallet::Show();
  bonus_ = parameters.Get<IPrice>();
  fromPage_ = parameters.Get<Page>(1);
  // A page outside the list is replaced by Main, which Leave treats as a plain close. This happens
  // before the test of bonus_, so the exit also works without a gain.
  if (std::ranges::count(canReturnToPages, fromPage_) == 0) fromPage_ = Page::Main;
  if (!bonus_) return;
  const std::string amount = bonus_->GetAmountString(Payer()), text = bonus_->TextRight();
  // If TextRight is empty, the amount string itself is translated. Otherwise the translation of
  // TextRight is the format, and the amount is its argument {0}.
  ExtensionMethods::SafeSetText(
      txtUpgradeDescription, text.empty() ? ExtensionMethods::Translate(amount)
                                          : engine::Text::Format(ExtensionMethods::Translate(text), amount));
  const bool isUnit = bonus_->ResourceType() == ReferenceType::Units;
  engine::Sprite* sprite =
      bonus_->GetSprite(isUnit ? std::vector<std::string>{"slot", "hr"} : std::vector<std::string>{});
  DebugTools::Log(this, DebugSubject::PROG, "SPRITE {0}", sprite);
  ExtensionMethods::SafeSetSprite(imgUpgradeIcon, sprite);
}

void WindowIPriceCongratulateDunmarrow::OnExitClick() {
  PlaySound(soundOnExitClick);
  TweenExtensions::TweenScale(btnExit->transform, {this, &WindowIPriceCongratulateDunmarrow::Leave});
}

void WindowIPriceCongratulateDunmarrow::Leave() {
  // Main means closing the window; for other pages only the request is sent from here.
  if (fromPage_ == Page::Main) return Close();
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {fromPage_});
}

void WindowIPriceCongratulateDunmarrow::Describe(engine::Type& type) {
  type.Field("btnExit", &WindowIPriceCongratulateDunmarrow::btnExit);
  type.Field("txtUpgradeDescription", &WindowIPriceCongratulateDunmarrow::txtUpgradeDescription);
  type.Field("imgUpgradeIcon", &WindowIPriceCongratulateDunmarrow::imgUpgradeIcon);
  type.Field("canReturnToPages", &WindowIPriceCongratulateDunmarrow::canReturnToPages);
  type.Field("soundOnExitClick", &WindowIPriceCongratulateDunmarrow::soundOnExitClick);
}
ENGINE_TYPE(WindowIPriceCongratulateDunmarrow)

}  // namespace Morvik
