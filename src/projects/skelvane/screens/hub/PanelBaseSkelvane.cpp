/*
 * Runs the bar that stays over the hub's pages: it turns button presses into page requests, and
 * records into texts and marks. WhenStarted takes up the records, creates the counters, opens the
 * bar and then subscribes to changes. From there each change leads to the one Update method that
 * redraws its part, while AfterShow redraws the marks together, for what changed while the bar was
 * hidden. Page changes come in through Reaction, which sets the home button, the back icon and the
 * gift's mark. The character found by UpdateUnitsWarning is kept for the press of the units
 * button.
 */
#include "projects/skelvane/screens/hub/PanelBaseSkelvane.h"

#include <algorithm>
#include <utility>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "core/services/StaticType.h"
#include "core/values/Clamper.h"
#include "data/profile/IProfileCommon.h"
#include "data/values/DataBool.h"
#include "data/values/DataString.h"
#include "economy/calendar/DateEvents.h"
#include "economy/calendar/IEventsDispatcher.h"
#include "economy/offers/DataAction.h"
#include "economy/quests/DataQuest.h"
#include "economy/quests/QuestState.h"
#include "economy/ranks/IRank.h"
#include "economy/ranks/IRankSystem.h"
#include "economy/resources/DataResource.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/Slider.h"
#include "online/backend/items/DataSocialNetwork.h"
#include "online/friends/Friends.h"
#include "online/players/IPlayer.h"
#include "online/players/PlayerNames.h"
#include "projects/skelvane/data/characters/DataUnitSkelvane.h"
#include "projects/skelvane/data/characters/DataUnitsSkelvane.h"
#include "projects/skelvane/data/tasks/DataQuestsSkelvane.h"
#include "projects/skelvane/screens/hub/GradeOffer.h"
#include "screens/wallet/ItemResource.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

namespace {

constexpr int32_t counterSiblingIndex = 1, counterDigits = 5;

// A mark that pulses while it is lit.
void SetPulsingMark(engine::Rectangle* mark, UTView* view, bool isLit) {
  ExtensionMethods::SafeSetGOstate(mark, isLit);
  // The old pulse is stopped in both cases, so that a mark that goes out doesn't keep one and a
  // mark lit again starts afresh.
  UTExtensions::SafeKillAnimations(view);
  if (isLit) UTExtensions::SafeAnimate(view, UIAnimationEvent::Hold);
}

// A record that is missing counts as a flag that is off.
bool IsSet(ReferenceGetter& flag) {
  const auto* record = flag.GetData<DataBool>();
  return record && record->Value();
}

}  // namespace

void PanelBaseSkelvane::WhenStarted() {
  // The three links are taken before anything is shown, since the marks are computed from them.
  // Each may be null, and the methods that use them check for it.
  quests_ = GetDatas<DataQuestsSkelvane>(ReferenceType::Quests);
  units_ = GetDatas<DataUnitsSkelvane>(ReferenceType::Units);
  socials_ = GetDatas<DataSocialNetworks>(ReferenceType::SocialNetworks);
  ShowSeason();
  Window::WhenStarted();
  BindButtons();
  // The counters have to exist before the bar opens, because AfterShow plays the opening of the
  // views collected here.
  UpdateResources();
  // Hooked before Show, so that the first opening already passes on to the animation that follows
  // it.
  UTExtensions::SafeSetComplete(viewUser, this, &PanelBaseSkelvane::OnViewAnimationComplete);
  // It is created after the request for the main page, and so has to open by itself.
  onScreen = false;
  Show(true);
  // Played here and not in AfterShow, because AfterHide doesn't close this view.
  UTExtensions::SafeAnimate(viewShopButton, UIAnimationEvent::Open);
  FollowRecords();
  UpdateUsername();
}

void PanelBaseSkelvane::ShowSeason() {
  IEventsDispatcher* calendar = OptionalServices::ByKey<IEventsDispatcher>(StaticType::EventsDispatcher);
  // Without a calendar both effects stay as they were set up. The events are asked about once, at
  // the start.
  if (!calendar) return;
  ExtensionMethods::SafeSetGOstate(flowersEffect, calendar->EventIsActive(DateEvents::March8));
  ExtensionMethods::SafeSetGOstate(snowEffect, calendar->EventIsActive(DateEvents::NewYear));
}

void PanelBaseSkelvane::BindButtons() {
  // The page is captured by value, as the handler outlives this call. The second page in the
  // request is the way back, so these pages return to the main one.
  const auto leadTo = [this](engine::Button* button, Page page) {
    UTExtensions::SafeSetPress(button, this, [page] {
      ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {page, Page::Base});
    });
  };
  leadTo(statesButton, Page::Stat);
  leadTo(settingsButton, Page::Settings);
  leadTo(tournamentButton, Page::Tournament);
  leadTo(friendsButton, Page::Friends);
  leadTo(questsButton, Page::Quests);
  leadTo(socialButton, Page::Instagram);
  UTExtensions::SafeSetPress(
      homeButton, this, [] { ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Base}); });
  // The character is read at the press and not at binding, so the page opens with the one that
  // UpdateUnitsWarning found last.
  UTExtensions::SafeSetPress(unitsButton, this, [this] {
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage,
                             {Page::UnitInfo, Page::Base, lastUnit_.Get()});
  });
  UTExtensions::SafeSetPress(shopButton, this, &PanelBaseSkelvane::OnShopClick);
  UTExtensions::SafeSetPress(backButton, this, &PanelBaseSkelvane::OnBackClick);
}

// Called once, from WhenStarted. The collections and the local player may be absent, and their
// marks then change only through the other calls.
void PanelBaseSkelvane::FollowRecords() {
  if (quests_) {
    quests_->OnQuestsChanged.Add(this, &PanelBaseSkelvane::UpdateQuestButton);
    quests_->OnChangedCollection.Add(this, &PanelBaseSkelvane::UpdateQuestButton);
  }
  if (socials_) socials_->OnChangedCollection.Add(this, &PanelBaseSkelvane::UpdateSocialWarning);
  if (units_) units_->OnChangedCollection.Add(this, &PanelBaseSkelvane::UpdateUnitsWarning);
  // Money and cards decide what can be upgraded.
  GetDatas(ReferenceType::Resources)->OnChangedCollection.Add(this, [this] {
    // Skipped while the bar is hidden, as resources can change often and AfterShow computes the
    // mark again anyway.
    if (onScreen) UpdateUnitsWarning();
  });
  if (IPlayer* me = Friends::Me()) me->OnUpdateUI().Add(this, &PanelBaseSkelvane::UpdateFriendsButton);
  ExtensionMethods::SafeSubscribe(usernameString, this, &PanelBaseSkelvane::UpdateUsername);
  ExtensionMethods::SafeSubscribe(experience, this, &PanelBaseSkelvane::UpdateRank);
  ExtensionMethods::SafeSubscribe(giftAction, this, &PanelBaseSkelvane::UpdatePurchasesWarning);
  for (ReferenceGetter* flag : {&bindGoogleBool, &bindGameCenterBool, &bindFacebookBool})
    ExtensionMethods::SafeSubscribe(*flag, this, &PanelBaseSkelvane::UpdateBindState);
}

void PanelBaseSkelvane::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  // Has to stand before the return below, which lets nothing but a page change through.
  if (message == Message::RankUp) UpdateRank();
  if (message != Message::SetPage) return;
  UpdateHomeButton();
  // Matches OnBackClick: on the main page the button leads to the exit request, on the others a
  // step back. The page comes from the message itself.
  ExtensionMethods::SafeSetSprite(backIcon,
                                  parameters.Get<Page>() == Page::Base ? exitSprite.Get() : backSprite.Get());
  // The bar stays open from page to page, and no record tells when the gift's cooldown ends.
  if (onScreen) UpdatePurchasesWarning();
}

void PanelBaseSkelvane::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  // Catches up with what was skipped or left unlit while the bar was hidden, such as the quest
  // mark, which needs an active object.
  UpdateMarks();
  UpdateHomeButton();
  UTExtensions::SafeAnimate(socialBtnView, UIAnimationEvent::Open);
  UTExtensions::SafeAnimate(viewUser, UIAnimationEvent::Open);
  UTExtensions::SafeAnimate(viewResources_, UIAnimationEvent::Open);
}

// Closes the same views that AfterShow opens, so the two lists have to be changed together.
void PanelBaseSkelvane::AfterHide(const Params& parameters) {
  Window::AfterHide(parameters);
  UTExtensions::SafeAnimate(socialBtnView, UIAnimationEvent::Close);
  UTExtensions::SafeAnimate(viewUser, UIAnimationEvent::Close);
  UTExtensions::SafeAnimate(viewResources_, UIAnimationEvent::Close);
}

// Bound to the user view and to the counters. When their opening ends they go on to Custom1, while
// the end of a closing or of Custom1 itself starts nothing, so there is no loop.
void PanelBaseSkelvane::OnViewAnimationComplete(UTView* completed, UIAnimationEvent event) {
  if (event == UIAnimationEvent::Open) completed->PlayAnimation(UIAnimationEvent::Custom1);
}

// Navigation

void PanelBaseSkelvane::UpdateHomeButton() {
  // The page is taken from the UI and not from a message, so that AfterShow, which has no page
  // message, can call this too.
  UTExtensions::SafeSetInteractable(homeButton, UI()->CurrentPage() != FirstPage());
}

void PanelBaseSkelvane::OnBackClick() {
  // The main page has nothing before it to return to, so there the press asks for the exit page,
  // with the main page as the way back. Elsewhere the message names the page that is being left.
  const Page page = UI()->CurrentPage();
  if (page == Page::Base) {
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::ApplyExit, Page::Base});
  } else {
    ExtensionsBase::Reaction(StaticType::UI, Message::Back, {page});
  }
}

void PanelBaseSkelvane::OnShopClick() {
  // The shop must not become its own way back.
  if (const Page page = UI()->CurrentPage(); page != Page::Shop)
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Shop, page});
}

// The player

void PanelBaseSkelvane::UpdateRank() {
  IRankSystem* ranks = OptionalServices::RankSystem();
  IRank* rank = ranks ? ranks->Current() : nullptr;
  // Without a rank the text and the slider keep what they last showed.
  if (!rank) return;
  // Levels count from zero inside and from one on screen: level 0 is shown as 1, level 4 as 5.
  ExtensionMethods::SafeSetText(levelText, engine::ToText(rank->Level() + 1));
  ExtensionMethods::SafeSetValue(rankPercent, rank->Expa()->Percent());
}

void PanelBaseSkelvane::UpdateResources() {
  // The exchange returns the old value and sets the flag in one step: the first call gets false
  // and goes on, later ones get true and leave. A resource that has no record at the first call
  // therefore gets no counter later.
  if (std::exchange(initialized_, true)) return;
  for (ReferenceGetter& getter : resourcesToDraw) {
    auto* resource = getter.GetData<DataResource>();
    if (!resource) continue;
    auto* counter = ExtensionMethods::Create<ItemResource>(UIItemType::ItemResource, resourceDrawerPlace,
                                                           {resource, counterSiblingIndex, counterDigits});
    // A counter without a view can't be animated, so it is left out of the list that AfterShow and
    // AfterHide go through.
    if (!counter || !counter->View()) continue;
    viewResources_.push_back(counter->View());
    UTExtensions::SafeSetComplete(counter->View(), this, &PanelBaseSkelvane::OnViewAnimationComplete);
  }
}

void PanelBaseSkelvane::UpdateUsername() {
  // Without a record the text stays as it is, but the sign-in warning below is still brought up to
  // date.
  if (const auto* name = usernameString.GetData<DataString>()) PlayerNames::Show(usernameText, name->Value());
  UpdateBindState();
}

void PanelBaseSkelvane::UpdateBindState() {
  // One linked sign-in is enough to put the warning out. With Google set and the other two unset
  // or missing it is hidden; with all three unset it is shown.
  ExtensionMethods::SafeSetGOstate(
      warningAccountBind, !IsSet(bindGoogleBool) && !IsSet(bindGameCenterBool) && !IsSet(bindFacebookBool));
}

// Marks

void PanelBaseSkelvane::UpdateMarks() {
  UpdateQuestButton();
  UpdateFriendsButton();
  UpdateSocialWarning();
  UpdatePurchasesWarning();
  UpdateRank();
  UpdateUnitsWarning();
}

// Does two jobs: it lights the mark for an offer of either kind, a new character or an upgrade,
// and it refreshes lastUnit_, which the units button sends along. With no current character the
// old icon stays.
void PanelBaseSkelvane::UpdateUnitsWarning() {
  if (!units_) return;
  ExtensionMethods::SafeSetGOstate(unitsWarning, FindGradeOffer(units_, units_->Team()) != GradeOffer::None);
  lastUnit_ = units_->GetCurrent(units_->Team());
  if (lastUnit_) ExtensionMethods::SafeSetSprite(curUnitIcon, lastUnit_->Reference()->GetIcon());
}

void PanelBaseSkelvane::UpdateQuestButton() {
  // One quest in the Completed state is enough, and empty entries in the list are passed over.
  const auto isDue = [](DataQuest* quest) { return quest && quest->State() == QuestState::Completed; };
  // The mark is put out while the bar's object is inactive, so no pulse starts there. UpdateMarks
  // lights it again at the next AfterShow.
  SetPulsingMark(questsWarning, viewQuestWarning,
                 object->IsActive() && quests_ && std::ranges::any_of(quests_->Quests, isDue));
}

// The number that comes with the call isn't used, which is why UpdateMarks can leave it out.
void PanelBaseSkelvane::UpdateFriendsButton(float) {
  IPlayer* me = Friends::Me();
  SetPulsingMark(invitesWarning, viewInvitesWarning, object->IsActive() && me && !me->Invites().empty());
}

void PanelBaseSkelvane::UpdateSocialWarning() {
  // A page that isn't drawn doesn't count, since the player couldn't reach it to put the mark out.
  const auto isDue = [](DataSocialNetwork* page) { return page->Reference()->draw && !page->Got; };
  ExtensionMethods::SafeSetGOstate(
      socialsWarning, socials_ && std::ranges::any_of(socials_->ItemsOf<DataSocialNetwork>(), isDue));
}

void PanelBaseSkelvane::UpdatePurchasesWarning() {
  // One gift stands for all of them. Its state can change by time alone, so Reaction also calls
  // this on a page change.
  auto* gift = giftAction.GetData<DataAction>();
  ExtensionMethods::SafeSetGOstate(shopWarning, gift && gift->HasWarning(Payer()));
}

// Registers the public fields under their own names; no method of this class assigns them. The
// private links, the list of views and the start flag are left out, as WhenStarted and the updates
// fill them.
void PanelBaseSkelvane::Describe(engine::Type& type) {
  type.Field("usernameText", &PanelBaseSkelvane::usernameText);
  type.Field("levelText", &PanelBaseSkelvane::levelText);
  type.Field("rankPercent", &PanelBaseSkelvane::rankPercent);
  type.Field("warningAccountBind", &PanelBaseSkelvane::warningAccountBind);
  type.Field("curUnitIcon", &PanelBaseSkelvane::curUnitIcon);
  type.Field("resourceDrawerPlace", &PanelBaseSkelvane::resourceDrawerPlace);
  type.Field("resourcesToDraw", &PanelBaseSkelvane::resourcesToDraw);
  type.Field("usernameString", &PanelBaseSkelvane::usernameString);
  type.Field("bindGoogleBool", &PanelBaseSkelvane::bindGoogleBool);
  type.Field("bindGameCenterBool", &PanelBaseSkelvane::bindGameCenterBool);
  type.Field("bindFacebookBool", &PanelBaseSkelvane::bindFacebookBool);
  type.Field("experience", &PanelBaseSkelvane::experience);
  type.Field("homeButton", &PanelBaseSkelvane::homeButton);
  type.Field("backButton", &PanelBaseSkelvane::backButton);
  type.Field("shopButton", &PanelBaseSkelvane::shopButton);
  type.Field("statesButton", &PanelBaseSkelvane::statesButton);
  type.Field("settingsButton", &PanelBaseSkelvane::settingsButton);
  type.Field("tournamentButton", &PanelBaseSkelvane::tournamentButton);
  type.Field("friendsButton", &PanelBaseSkelvane::friendsButton);
  type.Field("questsButton", &PanelBaseSkelvane::questsButton);
  type.Field("socialButton", &PanelBaseSkelvane::socialButton);
  type.Field("unitsButton", &PanelBaseSkelvane::unitsButton);
  type.Field("backIcon", &PanelBaseSkelvane::backIcon);
  type.Field("backSprite", &PanelBaseSkelvane::backSprite);
  type.Field("exitSprite", &PanelBaseSkelvane::exitSprite);
  type.Field("questsWarning", &PanelBaseSkelvane::questsWarning);
  type.Field("invitesWarning", &PanelBaseSkelvane::invitesWarning);
  type.Field("socialsWarning", &PanelBaseSkelvane::socialsWarning);
  type.Field("shopWarning", &PanelBaseSkelvane::shopWarning);
  type.Field("unitsWarning", &PanelBaseSkelvane::unitsWarning);
  type.Field("giftAction", &PanelBaseSkelvane::giftAction);
  type.Field("socialBtnView", &PanelBaseSkelvane::socialBtnView);
  type.Field("viewQuestWarning", &PanelBaseSkelvane::viewQuestWarning);
  type.Field("viewInvitesWarning", &PanelBaseSkelvane::viewInvitesWarning);
  type.Field("viewShopButton", &PanelBaseSkelvane::viewShopButton);
  type.Field("viewUser", &PanelBaseSkelvane::viewUser);
  type.Field("snowEffect", &PanelBaseSkelvane::snowEffect);
  type.Field("flowersEffect", &PanelBaseSkelvane::flowersEffect);
}
ENGINE_TYPE(PanelBaseSkelvane)

}  // namespace Morvik
