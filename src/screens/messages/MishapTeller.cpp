/*
 * Polls for reported mishaps in each frame and shows them on cards, one at a time. While a card is
 * up, EachFrame only hides or reveals it and renews its text; when there is none, it takes the
 * next mishap as soon as the clock and the current page allow. Messages merely set isOutdated_,
 * and the next frame with a card does the writing.
 */
#include "screens/messages/MishapTeller.h"

#include <utility>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "core/services/StaticType.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/outside/notices/Notice.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Label.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik {

namespace {

// The player's language comes with his profile, which is still loading when its files are found damaged.
constexpr double secondsBeforeFirstMishap = 1.5;

// A card would lie over what has to be read first: the question for consent, or what a match has brought.
bool HasToWait() {
  // Without a UI there is no page to wait for.
  IUI* ui = OptionalServices::UI();
  return ui && (ui->CurrentPage() == Page::PrivacyPolicy || ui->CurrentPage() == Page::Result);
}

}  // namespace

void MishapTeller::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  ExtensionsBase::AddSubscriber(StaticType::ProfileCommon, this);
}

void MishapTeller::Reaction(Message message, const Params&) {
  if (message == Message::ProfileLoaded || message == Message::TranslateAll) isOutdated_ = true;
}

void MishapTeller::EachFrame() {
  engine::Client& client = engine::Client::Current();
  if (shown_) {
    // The card is hidden, not closed, so it comes back when the page changes.
    shown_->object->SetActive(!HasToWait());
    // The exchange clears the flag as it reads it, so one change of language causes one rewrite.
    if (std::exchange(isOutdated_, false)) Write();
    return;
  }
  auto& mishaps = client.Of<engine::Mishaps>();
  // All checks come before Take, so a mishap that has to wait stays with Mishaps. At 1.2 seconds
  // on the clock nothing is taken; from 1.5 on it can be.
  if (mishaps.AreTold() || client.clock.RealNowExact() < secondsBeforeFirstMishap || HasToWait()) return;
  mishap_ = mishaps.Take();
  // Opened with empty texts, which Write fills in the same frame.
  shown_ = engine::Notice::Show(card, "", "", seconds);
  Write();
}

void MishapTeller::Write() {
  const std::string key = "mishap." + engine::ToText(*mishap_);
  if (!shown_) return;
  ExtensionMethods::SafeSetText(shown_->title, ExtensionMethods::Translate(key + ".title"));
  const std::string& details = engine::Client::Current().Of<engine::Mishaps>().Details();
  // The details are put into the translated text, so a translation decides where they stand.
  ExtensionMethods::SafeSetText(shown_->text,
                                engine::Text::Format(ExtensionMethods::Translate(key + ".text"), details));
}

void MishapTeller::Describe(engine::Type& type) {
  type.Field("card", &MishapTeller::card);
  type.Field("seconds", &MishapTeller::seconds);
}
ENGINE_TYPE(MishapTeller)

}  // namespace Morvik
