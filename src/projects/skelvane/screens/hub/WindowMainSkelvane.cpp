/*
 * Runs the hub's main page, where both sides are drawn by the same helpers, called once with the
 * hunter's widgets and once with the survivors'. WhenStarted binds the buttons and subscribes to
 * the player and the loot-box feature, whose changes redraw the parts that depend on them.
 * AfterShow refreshes the sides, the multiplier and the characters, and starts the AutoStart
 * routine. That routine waits two frames and then either leaves the player in the hub or sends the
 * message that opens a match. The unit records in units_ are shared by nearly all of this and must
 * be there first.
 */
#include "projects/skelvane/screens/hub/WindowMainSkelvane.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/features/DataFeature.h"
#include "data/profile/IProfileCommon.h"
#include "data/records/Data.h"
#include "data/values/DataBool.h"
#include "economy/resources/DataResource.h"
#include "economy/tutorials/DataTutorial.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "media/colors/ColorGetter.h"
#include "online/friends/Friends.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/data/characters/DataUnitSkelvane.h"
#include "projects/skelvane/data/characters/DataUnitsSkelvane.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/match/MatchPay.h"
#include "projects/skelvane/match/SquadSides.h"
#include "projects/skelvane/screens/hub/GradeOffer.h"
#include "screens/start/UserSteps.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowMainSkelvane::WhenStarted() {
  // Captions, icons and battle buttons use units_ without a null check, so it is fetched before
  // anything here can reach them.
  units_ = GetDatas<DataUnitsSkelvane>(ReferenceType::Units);
  Window::WhenStarted();
  UTExtensions::SafeSetPress(toBattleKillerButton, this, [this] { OnBattleClick(HuntTeams::hunter); });
  UTExtensions::SafeSetPress(toBattleSurvivorButton, this, [this] { OnBattleClick(HuntTeams::survivors); });
  UTExtensions::SafeSetPress(exitButton, this, [] {
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::ApplyExit, Page::Base});
  });
  // It is created after the request for its page, and so has to open by itself.
  onScreen = false;
  Show(true);
  if (killerBtnView) killerBtnView->index = 0;
  if (survivorBtnView) survivorBtnView->index = 1;
  ExtensionsBase::Reaction(StaticType::UI, Message::ColorSchemeChange, {units_->Team()});
  // Changes to the player redraw both sides, since the room in the squad decides whether a button
  // works.
  if (IPlayer* me = Friends::Me()) me->OnUpdateUI().Add(this, &WindowMainSkelvane::UpdateByPlayer);
  ExtensionMethods::SafeSubscribe(featureLootboxes_, this, &WindowMainSkelvane::CheckButtons);
  // The subscription tells of later changes, so the present state of the feature is applied by
  // hand.
  CheckButtons();
}

void WindowMainSkelvane::WhenEnabled() {
  UTExtensions::SafeAnimate({killerBtnView, survivorBtnView, viewExitButton}, UIAnimationEvent::Open);
}

void WindowMainSkelvane::WhenDisabled() {
  Window::WhenDisabled();
  UTExtensions::SafeAnimate({viewManWarning, viewSurvWarning}, UIAnimationEvent::Actuate);
}

void WindowMainSkelvane::AfterShow(const Params& parameters) {
  UTExtensions::SafeAnimate(viewMain, UIAnimationEvent::Actuate);
  Window::AfterShow(parameters);
  UTExtensions::SafeAnimate(viewMain, UIAnimationEvent::Open);
  UpdateCharactersButtons();
  UserSteps::Send(2, "show_main_menu");
  // The page can be shown again while an earlier routine still waits for its frames. Stopping that
  // one keeps a single start under way.
  autoStarting_.Stop();
  Start(AutoStart(), &autoStarting_);
  ShowMultiplier();
  ShowCharacter(maniacsIcon, HuntTeams::hunter);
  ShowCharacter(survivorsIcon, HuntTeams::survivors);
}

void WindowMainSkelvane::ProcessClose(const Params& parameters) {
  UTExtensions::SafeAnimate(viewExitButton, UIAnimationEvent::Close);
  // The closing waits on viewMain, while the exit button's view merely plays along.
  CloseAfter(viewMain, UIAnimationEvent::Close, parameters);
}

// The two sides

void WindowMainSkelvane::UpdateCharactersButtons() {
  // Without a player there is no squad to measure, so both sides stay as they are. UpdateButton
  // relies on this check, as it uses Friends::Me() without one.
  if (!Friends::Me()) return;
  UpdateButton(toBattleKillerButton, imageToBattleKillerBtn, labelButtonKillers, textKillersKey,
               HuntTeams::hunter);
  UpdateCaptionStates(HuntTeams::hunter, manCaption, manCaptionPlace, viewManWarning, coloredManBG,
                      manNoCaptionColor, manCaptionColor);
  UpdateButton(toBattleSurvivorButton, imageToBattleSurvivorBtn, labelButtonSurvivors, textSurvivorsKey,
               HuntTeams::survivors);
  UpdateCaptionStates(HuntTeams::survivors, survCaption, survCaptionPlace, viewSurvWarning, coloredSurvBG,
                      survNoCaptionColor, survCaptionColor);
}

void WindowMainSkelvane::UpdateButton(engine::Button* button, engine::Image* image,
                                      engine::TextGraphic* label, const std::string& labelKey, int32_t team) {
  const bool hasRoom = SquadSides::HasPlace(Friends::Me(), team);
  if (button) button->SetEnabled(hasRoom);
  // A full side loses its picture through alpha, so the image object itself stays active.
  ExtensionMethods::SafeSetAlpha(image, hasRoom ? 1 : 0);
  // Both halves take the same number, as the text is used only when no place is left: a space
  // count of 4 reads "4/4". It is then put into the translated textComandReadyKey.
  const std::string places = engine::Text::Format("{0}/{0}", Friends::Me()->GetSpaceCount(team));
  ExtensionMethods::SafeSetText(
      label, hasRoom ? ExtensionMethods::Translate(labelKey)
                     : engine::Text::Format(ExtensionMethods::Translate(textComandReadyKey), places));
}

void WindowMainSkelvane::UpdateCaptionStates(int32_t team, engine::TextGraphic* caption,
                                             engine::Rectangle* container, UTView* view,
                                             engine::Image* coloredBG, ColorGetter* noCaptionColor,
                                             ColorGetter* captionColor) {
  // One offer drives the caption, its container, the warning view and the background, so they
  // cannot disagree. Any offer other than None and New gets the upgrade text.
  const GradeOffer offer = FindGradeOffer(units_, team);
  const bool hasOffer = offer != GradeOffer::None;
  ExtensionMethods::SafeSetText(
      caption,
      hasOffer ? ExtensionMethods::Translate(offer == GradeOffer::New ? newUnitKey : upgradeUnitKey) : "");
  ExtensionMethods::SafeSetGOstate(container, hasOffer);
  UTExtensions::SafeAnimate(view, hasOffer ? UIAnimationEvent::Open : UIAnimationEvent::Close);
  // Both colours must be set. With only one of them the background would change once and could not
  // change back, so it is left alone.
  if (noCaptionColor && captionColor)
    ExtensionMethods::SafeSetColor(coloredBG, hasOffer ? captionColor : noCaptionColor);
}

void WindowMainSkelvane::ShowCharacter(engine::Image* icon, int32_t team) {
  // A side without a current unit keeps the icon it has.
  if (DataUnitSkelvane* unit = units_->GetCurrent(team))
    ExtensionMethods::SafeSetSprite(icon, unit->Reference()->GetIcon({"full"}));
}

void WindowMainSkelvane::OnBattleClick(int32_t team) {
  // A press that arrives while the page is not on screen is dropped, so it cannot change the side
  // or request a page.
  if (!onScreen) return;
  // Making the side's own current unit the current one overall is what chooses the side. This is
  // sent before the character page is requested, so that the page comes after the choice.
  units_->SetCurrent(units_->GetCurrent(team));
  units_->Send();
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::UnitInfo, Page::Base});
  UserSteps::Send(3, "click_to_team");
}

void WindowMainSkelvane::CheckButtons() {
  auto* boxes = featureLootboxes_.GetData<DataFeature>();
  // A missing feature record counts as a closed feature. The two rectangles are only markers, from
  // which rectButtons copies its anchored position. If the chosen marker is not set, the buttons
  // stay where they are.
  engine::Rectangle* place = boxes && boxes->Opened(Payer()) ? rectButtonsCasesOn : rectButtonsCasesOff;
  if (rectButtons && place) rectButtons->SetAnchoredPosition(place->AnchoredPosition());
}

void WindowMainSkelvane::ShowMultiplier() {
  const auto* record = GetData<DataResource>(ReferenceType::Resources, "resources.resultModificator");
  // Without a record the multiplier is 1, and as the badges need more than 1, they are hidden.
  const double multiplier = record ? record->Value() : 1;
  for (engine::SceneObject* badge : modGO) ExtensionMethods::SafeSetGOstate(badge, multiplier > 1);
  const size_t step = MatchPay::BadgeIndex(multiplier);
  for (engine::Image* image : modValues) {
    // A step beyond the sprites keeps the old picture, though the size below still follows the
    // step.
    if (step < modSprites.size()) image->SetSprite(modSprites[step]);
    auto* rectangle = As<engine::Rectangle>(image->transform);
    // The width is kept and the height grows by 10 for each step: 80 for step 0, 90 for step 1,
    // 100 for step 2.
    rectangle->SetSizeDelta({rectangle->SizeDelta().x, 80.0f + 10.0f * static_cast<float>(step)});
  }
}

// The first match

bool WindowMainSkelvane::IsNewPlayer() {
  // A record that is missing counts as an amount of zero.
  const auto has = [](ReferenceType type, const char* id) {
    auto* record = GetData<Data>(type, id);
    return record && record->AmountValue() > 0;
  };
  // One positive amount among battles, currencies and experience is enough to make the player no
  // longer new.
  return !has(ReferenceType::Longs, "longs.battles") && !has(ReferenceType::Resources, "resources.hard") &&
         !has(ReferenceType::Resources, "resources.soft") &&
         !has(ReferenceType::Resources, "resources.experience");
}

bool WindowMainSkelvane::StartsByItself() {
  auto* hasStarted = firstStartBattle_.GetData<DataBool>();
  // Without the first-start record nothing starts by itself. AutoStart relies on this when it uses
  // that record unchecked.
  return autoStart && hasStarted && !hasStarted->Value() && IsNewPlayer();
}

Routine WindowMainSkelvane::AutoStart() {
  // The cover goes up before the first wait, so that the camp is not seen in the frames before the
  // decision.
  ExtensionMethods::SafeSetGOstate(night, StartsByItself());
  co_await FrameEnd();
  co_await FrameEnd();
  ExtensionMethods::SafeSetGOstate(night, false);
  // Asked again, because the records may have changed during the two frames. The cover is already
  // off, so a player who stays sees the hub.
  if (!StartsByItself()) co_return;
  // Whoever closes the game in his first match begins it anew. Whoever leaves it has come to a later step.
  auto* guide = DataTutorial();
  // At step 0 the flag stays false and the match starts, so the next launch comes here again. At
  // step 2, say, the flag becomes true and the player stays in the hub. Without a guide the flag
  // becomes true and the match still starts, once.
  const bool hasReturned = guide && guide->Step() > 0;
  firstStartBattle_.GetData<DataBool>()->Set(hasReturned || !guide);
  if (hasReturned) co_return;
  // The side is set before the message, since no button has chosen one on this path.
  units_->SetTeam(HuntTeams::survivors);
  ExtensionsBase::Reaction(StaticType::UI, Message::ToBattle);
}

// The widgets, keys and switches of the public part are registered here. The two record getters
// and the routine are private and stay out, so their ids are changed in the header.
void WindowMainSkelvane::Describe(engine::Type& type) {
  type.Field("toBattleKillerButton", &WindowMainSkelvane::toBattleKillerButton);
  type.Field("imageToBattleKillerBtn", &WindowMainSkelvane::imageToBattleKillerBtn);
  type.Field("coloredManBG", &WindowMainSkelvane::coloredManBG);
  type.Field("maniacsIcon", &WindowMainSkelvane::maniacsIcon);
  type.Field("labelButtonKillers", &WindowMainSkelvane::labelButtonKillers);
  type.Field("manCaption", &WindowMainSkelvane::manCaption);
  type.Field("manCaptionPlace", &WindowMainSkelvane::manCaptionPlace);
  type.Field("manNoCaptionColor", &WindowMainSkelvane::manNoCaptionColor);
  type.Field("manCaptionColor", &WindowMainSkelvane::manCaptionColor);
  type.Field("killerBtnView", &WindowMainSkelvane::killerBtnView);
  type.Field("viewManWarning", &WindowMainSkelvane::viewManWarning);
  type.Field("textKillersKey", &WindowMainSkelvane::textKillersKey);
  type.Field("toBattleSurvivorButton", &WindowMainSkelvane::toBattleSurvivorButton);
  type.Field("imageToBattleSurvivorBtn", &WindowMainSkelvane::imageToBattleSurvivorBtn);
  type.Field("coloredSurvBG", &WindowMainSkelvane::coloredSurvBG);
  type.Field("survivorsIcon", &WindowMainSkelvane::survivorsIcon);
  type.Field("labelButtonSurvivors", &WindowMainSkelvane::labelButtonSurvivors);
  type.Field("survCaption", &WindowMainSkelvane::survCaption);
  type.Field("survCaptionPlace", &WindowMainSkelvane::survCaptionPlace);
  type.Field("survNoCaptionColor", &WindowMainSkelvane::survNoCaptionColor);
  type.Field("survCaptionColor", &WindowMainSkelvane::survCaptionColor);
  type.Field("survivorBtnView", &WindowMainSkelvane::survivorBtnView);
  type.Field("viewSurvWarning", &WindowMainSkelvane::viewSurvWarning);
  type.Field("textSurvivorsKey", &WindowMainSkelvane::textSurvivorsKey);
  type.Field("textComandReadyKey", &WindowMainSkelvane::textComandReadyKey);
  type.Field("newUnitKey", &WindowMainSkelvane::newUnitKey);
  type.Field("upgradeUnitKey", &WindowMainSkelvane::upgradeUnitKey);
  type.Field("rectButtons", &WindowMainSkelvane::rectButtons);
  type.Field("rectButtonsCasesOn", &WindowMainSkelvane::rectButtonsCasesOn);
  type.Field("rectButtonsCasesOff", &WindowMainSkelvane::rectButtonsCasesOff);
  type.Field("exitButton", &WindowMainSkelvane::exitButton);
  type.Field("viewMain", &WindowMainSkelvane::viewMain);
  type.Field("viewExitButton", &WindowMainSkelvane::viewExitButton);
  type.Field("modGO", &WindowMainSkelvane::modGO);
  type.Field("modValues", &WindowMainSkelvane::modValues);
  type.Field("modSprites", &WindowMainSkelvane::modSprites);
  type.Field("autoStart", &WindowMainSkelvane::autoStart);
  type.Field("night", &WindowMainSkelvane::night);
}
ENGINE_TYPE(WindowMainSkelvane)

}  // namespace Morvik
