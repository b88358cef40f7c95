/*
 * Shows how long the match has lasted and offers to leave it or go on. AfterShow readies the leave
 * button, and EachFrame keeps the time current. Leave sends the player to the hangar and reports
 * the exit to the server, while EndGame takes the question away, as there is no longer a match to
 * leave.
 */
#include "projects/skelvane/screens/lobby/WindowExitBattle.h"

#include <cstdint>
#include <string>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/references/ReferenceType.h"
#include "engine/objects/Dictionary.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "online/backend/IServer.h"
#include "projects/skelvane/data/characters/DataUnitsSkelvane.h"
#include "services/ads/RequestADSType.h"
#include "ui/pages/Page.h"
#include "ui/views/UTExtensions.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

void WindowExitBattle::WhenStarted() {
  WindowSkelvane::WhenStarted();
  UTExtensions::SafeSetPress(toHangarButton, this, &WindowExitBattle::Leave);
  UTExtensions::SafeSetPress(hideButton, this, [this] {
    // A press that comes after the window has gone must not close it again.
    if (onScreen) Close();
  });
}

void WindowExitBattle::Reaction(Message message, const Params& parameters) {
  WindowSkelvane::Reaction(message, parameters);
  if (message != Message::EndGame || !onScreen) return;
  // Disabled before hiding, so that a late press cannot leave a match that is over; AfterShow
  // enables it again.
  UTExtensions::SafeSetInteractable(toHangarButton, false);
  Show(false);
}

void WindowExitBattle::AfterShow(const Params& parameters) {
  WindowSkelvane::AfterShow(parameters);
  UTExtensions::SafeSetInteractable(toHangarButton, true);
  ExtensionsBase::Reaction(StaticType::UI, Message::ForceStopInteract);
  // It would cover the question.
  ExtensionsBase::Reaction(StaticType::UI, Message::HideDescriptor, {std::string("exit")});
}

void WindowExitBattle::EachFrame() {
  // Written anew at each frame, because the match goes on behind the question.
  ExtensionMethods::SafeSetText(
      timer, ExtensionMethods::GetDigitTimeString(static_cast<int32_t>(GameManager()->SessionLength()),
                                                  {.periodsCount = 2, .showZeros = true}));
  WindowSkelvane::EachFrame();
}

void WindowExitBattle::Leave() {
  // The match may have ended during the press, or a first click may have left it already.
  if (!onScreen) return;
  // Read before the messages go out, so that the report names the character he left with, whatever
  // their receivers change.
  const std::string character =
      GetDatas<DataUnitsSkelvane>(ReferenceType::Units)->GetCurrent(-1)->Reference()->Id();
  ExtensionsBase::Reaction(StaticType::UI, Message::ToHangar, {"exit"});
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Base});
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestADS, {RequestADSType::Interstitial, "exit"});
  // Sent last, after the hangar, the page and the advertisement have been requested; its one
  // argument is a dictionary with the character's id.
  Server()->RunScript("BattleExit",
                      {New<engine::Dictionary>(engine::Dictionary{{"CharacterId", character}})});
}

void WindowExitBattle::Describe(engine::Type& type) {
  type.Field("toHangarButton", &WindowExitBattle::toHangarButton);
  type.Field("hideButton", &WindowExitBattle::hideButton);
  type.Field("timer", &WindowExitBattle::timer);
}
ENGINE_TYPE(WindowExitBattle)

}  // namespace Morvik
