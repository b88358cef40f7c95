/*
 * Runs the main menu: bonus and link buttons, the button of the timed event, and the markers for
 * skins and effects that can be bought or are new. UpdateData, UpdateEvents and
 * CheckAvailablePurchases redraw these from the data, at the start, on AfterShow and when the data
 * changes. The last two do nothing while the window isn't on screen, so AfterShow has to catch up
 * on what they missed. The collections are fetched at first use by Events, UnitsData and
 * EffectsData, which also subscribe to them.
 */
#include "projects/crowd/screens/menu/WindowMainMenu.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/OptionalServices.h"
#include "data/features/DataFeature.h"
#include "data/profile/IProfileCommon.h"
#include "data/values/DataBool.h"
#include "data/values/DataLong.h"
#include "engine/objects/Type.h"
#include "engine/ui/widgets/Button.h"
#include "media/tweens/TweenExtensions.h"
#include "projects/crowd/data/objects/DataEffectCrowd.h"
#include "projects/crowd/data/objects/DataUnitCrowd.h"
#include "projects/crowd/screens/events/ItemEventCrowd.h"
#include "screens/messages/IGameInformer.h"
#include "ui/views/UTExtensions.h"
#include "world/events/DataGameEvent.h"

namespace Morvik::CROWD {

void WindowMainMenu::WhenCreated() {
  UTWindow::WhenCreated();
  UTExtensions::SafeSetComplete(editUserNicknameButton, this, &WindowMainMenu::OnTweenEditUsername);
}

void WindowMainMenu::WhenStarted() {
  UTWindow::WhenStarted();
  dataInstagram_ = GetData<DataBool>(ReferenceType::Bools, instagramOpenId);
  if (dataInstagram_) dataInstagram_->OnChangedItem.Add(this, &WindowMainMenu::UpdateData);
  ExtensionMethods::SafeSubscribe(peoplesBonus, this, &WindowMainMenu::UpdateData);
  ExtensionMethods::SafeSubscribe(weaponBonus, this, &WindowMainMenu::UpdateData);
  CatchUpBattles();
  UpdateEvents();
  UpdateData();
}

// Players of builds that didn't count their battles.
void WindowMainMenu::CatchUpBattles() {
  auto* battles = battlesLong.GetData<DataLong>();
  auto* sessions = sessionsLong.GetData<DataLong>();
  // From the second session on, sessions stand in for battles: 12 sessions and 0 battles become 12
  // battles, and TellEvent then finds its minimum of 4 already met. A counter that has begun is
  // left alone, so a later start doesn't overwrite it.
  if (battles && sessions && sessions->Value() > 1 && battles->Value() < 1) battles->Set(sessions->Value());
}

void WindowMainMenu::AfterShow(const Params& parameters) {
  UTWindow::AfterShow(parameters);
  UpdateEvents();
  UpdateData();
}

void WindowMainMenu::AfterHide(const Params& parameters) {
  UTWindow::AfterHide(parameters);
  if (eventButtonItem_) eventButtonItem_->StopUpdate();
  // What Mark has queued would otherwise still be told after the menu is gone.
  if (auto* informer = OptionalServices::GameInformer()) informer->ClearQueue();
}

void WindowMainMenu::UpdateData() {
  constexpr double mostPeople = 30;
  constexpr double mostWeapon = 3;
  const auto below = [](ReferenceGetter& boost, double most) {
    // A boost without data counts as full, so its button is hidden. For people, 29 shows the
    // button and 30 doesn't.
    return boost.Data() && boost.Data()->AmountValue() < most;
  };
  const bool morePeople = below(peoplesBonus, mostPeople);
  const bool moreWeapon = below(weaponBonus, mostWeapon);
  ExtensionMethods::SafeSetGOstate(peoplesBonusPlacer, morePeople || moreWeapon);
  ExtensionMethods::SafeSetGOstate(peoplesBonusButton, morePeople);
  ExtensionMethods::SafeSetGOstate(weaponBonusButton, moreWeapon);

  rateUsHelper->Init(Payer(), nullptr);
  auto* feature = featureInstagramm.GetData<DataFeature>();
  // Until the feature is available and its flag was found, the button keeps the state it has;
  // after that it is shown while the flag is false.
  if (dataInstagram_ && feature && feature->Available())
    ExtensionMethods::SafeSetGOstate(instagramButton, !dataInstagram_->Value());
  DataBool* hasRated = rateUsHelper->DataRateUs();
  // Shown while the record exists and says no; without a record it stays hidden.
  ExtensionMethods::SafeSetGOstate(googlePlayButton, hasRated && !hasRated->Value());
  CheckAvailablePurchases();
}

// The timed event

DataGameEvents* WindowMainMenu::Events() {
  // The assignment inside the condition subscribes just once, when the data is first found. As
  // long as there is none, the next call tries again.
  if (!dataEvents_ && (dataEvents_ = GetDatas<DataGameEvents>(ReferenceType::GameEvents)))
    dataEvents_->OnChangedCollection.Add(this, &WindowMainMenu::UpdateEvents);
  return dataEvents_;
}

void WindowMainMenu::UpdateEvents() {
  if (!onScreen || !Events()) return;
  if (!Events()->CurrentIsActual()) {
    // Its countdown stood still while the menu was hidden.
    if (eventButtonItem_) eventButtonItem_->DestroySelf();
    // Emptied so that the next event gets a new button instead of an Init on the destroyed one.
    eventButtonItem_ = nullptr;
    return;
  }
  DataGameEvent* event = Events()->Current();
  // An untold event would start a second telling if another update came while TellEvent still
  // waits.
  if (!event->IsInformed() && !telling_.IsRunning()) Start(TellEvent(), &telling_);
  if (eventButtonItem_) return eventButtonItem_->Init(event);
  eventButtonItem_ =
      ExtensionMethods::Create<ItemEventCrowd>(UIItemType::ItemEvent, eventButtonPlacer, {event});
}

// The change to the hub page has to be over, or the page of the event would close with it.
Routine WindowMainMenu::TellEvent() {
  constexpr int64_t battlesBeforeTelling = 4;
  co_await FrameEnd();
  auto* battles = battlesLong.GetData<DataLong>();
  // Asked again after the wait, as the event may have ended or changed by then.
  DataGameEvent* event = Events()->CurrentIsActual() ? Events()->Current() : nullptr;
  // Too few battles or another page just drop this attempt, and the next UpdateEvents can start a
  // new one: with 3 battles nothing happens, with 4 the page is requested.
  if (event && !event->IsInformed() && battles && battles->Value() >= battlesBeforeTelling &&
      UI()->CurrentPage() == Page::Base)
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Event, Page::Base, event});
}

// What can be bought, and what is new

DataUnitsCrowd* WindowMainMenu::UnitsData() {
  // Subscribes once as Events does, but to the check of the markers alone, so a change of the
  // skins doesn't redraw the whole menu.
  if (!unitsData_ && (unitsData_ = GetDatas<DataUnitsCrowd>(ReferenceType::Units)))
    unitsData_->OnChangedCollection.Add(this, &WindowMainMenu::CheckAvailablePurchases);
  return unitsData_;
}

DataEffectsCrowd* WindowMainMenu::EffectsData() {
  if (!effectsData_ && (effectsData_ = GetDatas<DataEffectsCrowd>(ReferenceType::Effects)))
    effectsData_->OnChangedCollection.Add(this, &WindowMainMenu::CheckAvailablePurchases);
  return effectsData_;
}

void WindowMainMenu::CheckAvailablePurchases() {
  if (!onScreen) return;
  const Markers skins = CheckSkins();
  const Markers effects = CheckEffects();
  Mark(availableEffectsMarker, effects.canBuy, availableEffectsMarkerIcon, availableEffectsMarkerMessage);
  Mark(newAvailableEffectsMarker, effects.isNew, newAvailableEffectsMarkerIcon,
       newAvailableEffectsMarkerMessage);
  Mark(availableSkinsMarker, skins.canBuy, availableSkinsMarkerIcon, availableSkinsMarkerMessage);
  Mark(newAvailableSkinsMarker, skins.isNew, newAvailableSkinsMarkerIcon, newAvailableSkinsMarkerMessage);
}

WindowMainMenu::Markers WindowMainMenu::CheckSkins() {
  Markers markers;
  // Skins without a visible button need no marks, and the data isn't fetched for them.
  if (!skinsButtonPlace || !skinsButtonPlace->object->IsActive() || !UnitsData()) return markers;
  for (DataUnitCrowd* skin : UnitsData()->ItemsOf<DataUnitCrowd>()) {
    ReferenceUnitCrowd* reference = skin->Reference();
    if (!reference || !reference->available) continue;
    // A skin counts when it isn't owned, CanBuy agrees and the player can pay. Once one has
    // qualified, the || spares the others the check.
    markers.canBuy = markers.canBuy || (!skin->Bought() && reference->CanBuy() &&
                                        skin->CheckPay(reference->priceResource, Payer(), 1));
    // New has nothing to do with the price: a skin can be marked new and still be too dear.
    markers.isNew =
        markers.isNew || (skin->FirstTimeAvailable && !skin->Bought() && skin->Available(Payer()));
  }
  return markers;
}

WindowMainMenu::Markers WindowMainMenu::CheckEffects() {
  Markers markers;
  if (!effectsButtonPlace || !effectsButtonPlace->object->IsActive() || !EffectsData()) return markers;
  for (DataEffectCrowd* effect : EffectsData()->ItemsOf<DataEffectCrowd>()) {
    ReferenceEffectCrowd* reference = effect->Reference();
    if (!reference) continue;
    // Effects are judged like skins, except that there is no available flag to pass and the price
    // is asked directly.
    markers.canBuy = markers.canBuy || (!effect->Bought() && reference->CanBuy() &&
                                        reference->priceResource->Check(Payer(), 1));
    markers.isNew =
        markers.isNew || (effect->FirstTimeAvailable && !effect->Bought() && effect->Available(Payer()));
  }
  return markers;
}

// Switches a marker and tells the player about it just when it appears. CheckAvailablePurchases
// runs at many changes, and the message would otherwise come again each time while the marker is
// still there.
void WindowMainMenu::Mark(engine::Rectangle* marker, bool show, const std::string& icon,
                          const std::string& message) {
  constexpr float seconds = 2;
  // Has to be read before the marker is switched, or a newly shown one would look like an old one.
  const bool isShown = marker && marker->object->IsActiveSelf();
  ExtensionMethods::SafeSetGOstate(marker, show);
  auto* informer = OptionalServices::GameInformer();
  if (show && !isShown && informer && !message.empty()) informer->Create("base", 1, {icon, message, seconds});
}

// The player's name

void WindowMainMenu::OnEditUserNameClick() { Event(Message::SetPage, {Page::EditUserName, Page::Base}); }

// Plays the button's scale tween and hands it OnEditUserNameClick as the callback, so the page is
// asked for through the tween and not directly.
void WindowMainMenu::OnTweenEditUsername() {
  TweenExtensions::TweenScale(editUserNicknameButton->transform,
                              {this, &WindowMainMenu::OnEditUserNameClick});
}

void WindowMainMenu::Describe(engine::Type& type) {
  type.Field("skinsButtonPlace", &WindowMainMenu::skinsButtonPlace);
  type.Field("effectsButtonPlace", &WindowMainMenu::effectsButtonPlace);
  type.Field("peoplesBonusPlacer", &WindowMainMenu::peoplesBonusPlacer);
  type.Field("peoplesBonusButton", &WindowMainMenu::peoplesBonusButton);
  type.Field("weaponBonusButton", &WindowMainMenu::weaponBonusButton);
  type.Field("editUserNicknameButton", &WindowMainMenu::editUserNicknameButton);
  type.Field("peoplesBonus", &WindowMainMenu::peoplesBonus);
  type.Field("weaponBonus", &WindowMainMenu::weaponBonus);
  type.Field("rateUsHelper", &WindowMainMenu::rateUsHelper);
  type.Field("instagramOpenId", &WindowMainMenu::instagramOpenId);
  type.Field("instagramButton", &WindowMainMenu::instagramButton);
  type.Field("googlePlayButton", &WindowMainMenu::googlePlayButton);
  type.Field("featureInstagramm", &WindowMainMenu::featureInstagramm);
  type.Field("eventButtonPlacer", &WindowMainMenu::eventButtonPlacer);
  type.Field("battlesLong", &WindowMainMenu::battlesLong);
  type.Field("sessionsLong", &WindowMainMenu::sessionsLong);
  type.Field("availableSkinsMarker", &WindowMainMenu::availableSkinsMarker);
  type.Field("newAvailableSkinsMarker", &WindowMainMenu::newAvailableSkinsMarker);
  type.Field("availableEffectsMarker", &WindowMainMenu::availableEffectsMarker);
  type.Field("newAvailableEffectsMarker", &WindowMainMenu::newAvailableEffectsMarker);
  type.Field("availableSkinsMarkerIcon", &WindowMainMenu::availableSkinsMarkerIcon);
  type.Field("availableSkinsMarkerMessage", &WindowMainMenu::availableSkinsMarkerMessage);
  type.Field("newAvailableSkinsMarkerIcon", &WindowMainMenu::newAvailableSkinsMarkerIcon);
  type.Field("newAvailableSkinsMarkerMessage", &WindowMainMenu::newAvailableSkinsMarkerMessage);
  type.Field("availableEffectsMarkerIcon", &WindowMainMenu::availableEffectsMarkerIcon);
  type.Field("availableEffectsMarkerMessage", &WindowMainMenu::availableEffectsMarkerMessage);
  type.Field("newAvailableEffectsMarkerIcon", &WindowMainMenu::newAvailableEffectsMarkerIcon);
  type.Field("newAvailableEffectsMarkerMessage", &WindowMainMenu::newAvailableEffectsMarkerMessage);
  // Listed by name, so it can also be called without the tween.
  type.Method("OnEditUserNameClick", &WindowMainMenu::OnEditUserNameClick);
}
ENGINE_TYPE(WindowMainMenu)

}  // namespace Morvik::CROWD
