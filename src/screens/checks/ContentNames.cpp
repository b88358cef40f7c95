/*
 * Looks up the names that content carries for texts, pictures, records, pages and advert
 * placements, and adds a line to faults for those that lead nowhere. The Check methods do the
 * looking up; the constants below them pair a content type with a lambda that hands its fields to
 * the right ones. A fault stops nothing, so one object can yield several. Without the text
 * service, the UI parts or the advert providers the matching check stays silent, since it couldn't
 * tell right from wrong.
 */
#include "screens/checks/ContentNames.h"

#include <algorithm>
#include <vector>

#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/references/ReferenceCollection.h"
#include "data/references/ReferenceGetter.h"
#include "data/references/ReferenceName.h"
#include "data/requirements/RequirementQuestComplete.h"
#include "data/requirements/RequirementTimeResource.h"
#include "economy/prices/ReferencePriceAds.h"
#include "economy/quests/ReferenceQuestLong.h"
#include "economy/quests/ReferenceQuestUnit.h"
#include "economy/resources/ReferenceResource.h"
#include "economy/rewards/claims/ReferenceRewardCounter.h"
#include "engine/content/ContentRule.h"
#include "engine/content/Resources.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Text.h"
#include "engine/scene/Client.h"
#include "online/backend/PlayFabAPI.h"
#include "online/leaderboards/views/WindowPlaceInformer.h"
#include "online/leaderboards/views/WindowTournament.h"
#include "online/login/UIButtonAuth.h"
#include "screens/hub/WindowConverter.h"
#include "screens/start/WindowLoadingScreen.h"
#include "services/ads/providers/AdsBase.h"
#include "ui/controls/UIButtonSetPage.h"
#include "ui/pages/PageButton.h"
#include "ui/pages/PageCheck.h"
#include "ui/pages/PageEnabler.h"
#include "ui/pages/UIParts.h"
#include "ui/texts/Localization.h"
#include "ui/texts/LocalizationLabel.h"
#include "ui/tips/Descriptor.h"
#include "ui/windows/Window.h"

namespace Morvik {

using engine::ContentRule;
using engine::Faults;

void ContentNames::CheckText(const std::string& key, Faults& faults) {
  auto* service = OptionalServices::ByKey<Localization>(StaticType::Localization);
  // Without the service no key could be found, and every label would be reported.
  if (key.empty() || !service) return;
  const auto& texts = service->LocalizedItems();
  // A text may exist only in numbered variants: "hint" passes when "hint.1" is there.
  if (!texts.contains(key) && !texts.contains(key + ".1"))
    faults.push_back(engine::Text::Format("There is no text \"{0}\"", key));
}

void ContentNames::CheckSprite(const std::string& path, Faults& faults) {
  if (path.empty()) return;
  auto& content = engine::Client::Current().Of<engine::Resources>();
  if (content.Find(path, typeid(engine::Sprite))) return;
  const std::vector<std::string> neighbours = content.List(path.substr(0, path.rfind('/')));
  // The underscore matters: for "icons/coin" a neighbour "icons/coin_full" will do, but
  // "icons/coins" won't.
  if (std::ranges::none_of(neighbours,
                           [&](const std::string& other) { return other.starts_with(path + "_"); }))
    faults.push_back(engine::Text::Format("There is no Sprite \"{0}\"", path));
}

void ContentNames::CheckRecord(ReferenceType type, const std::string& id, Faults& faults) {
  // What is common names examples of records that each game brings.
  const engine::ClientSettings& settings = engine::Client::Current().settings;
  if (settings.project.empty() && settings.overlays.empty()) return;
  // A type of None, or an id that the getter takes for empty, names nothing, so there is nothing
  // to find.
  if (type == ReferenceType::None || ReferenceGetter(type, id).IsEmpty()) return;
  auto* records = ExtensionsBase::GetRefs<ReferenceCollection>(type);
  // A type without a collection is reported like a missing id, since the name leads nowhere either
  // way.
  if (!records || !records->Find(id))
    faults.push_back(
        engine::Text::Format("The catalogue has no \"{0}\" among its {1}", id, engine::ToText(type)));
}

void ContentNames::CheckPage(Page page, Faults& faults) {
  const auto& parts = engine::Client::Current().Of<UIParts>().templates;
  // Without templates every page that needs a window would be reported.
  if (parts.empty() || !PageCheck::NeedsWindow(page)) return;
  // Generic, as Window and PageEnabler both have pages but are passed as different types.
  const auto shows = [&](const auto* holder) { return PageCheck::Shows(holder->pages, page); };
  for (const UIParts::Template& part : parts) {
    // One match in any part is enough, so the fault is added only after all of them have been
    // searched.
    if (std::ranges::any_of(part.object->GetAllBelow<Window>(true), shows) ||
        std::ranges::any_of(part.object->GetAllBelow<PageEnabler>(true), shows))
      return;
  }
  faults.push_back(
      engine::Text::Format("No window in UI/Parts has the page {0} first in its \"pages\"", page));
}

void ContentNames::CheckPlacement(const std::string& id, Faults& faults) {
  const std::vector<AdsBase*> providers = engine::Client::Current().scenes.All<AdsBase>();
  // One provider that knows the placement is enough; the others may lack it.
  if (!providers.empty() &&
      std::ranges::none_of(providers, [&](AdsBase* one) { return one->GetPlacement(id); }))
    faults.push_back(engine::Text::Format("There is no placement \"{0}\" for an advert", id));
}

namespace {

// The rules for texts need no test for an empty key, as CheckText passes over it.
const ContentRule<LocalizationLabel> labelRule([](LocalizationLabel& label, Faults& faults) {
  ContentNames::CheckText(label.key, faults);
});
const ContentRule<LocalizationLabelRichText> richLabelRule([](LocalizationLabelRichText& label,
                                                              Faults& faults) {
  ContentNames::CheckText(label.key, faults);
});
const ContentRule<Descriptor> descriptorRule([](Descriptor& help, Faults& faults) {
  ContentNames::CheckText(help.descriptionKey, faults);
});
const ContentRule<UIButtonAuth> authRule([](UIButtonAuth& button, Faults& faults) {
  ContentNames::CheckText(button.noConnectedTextKey, faults);
  // Despite its name this field is looked up as a key too, so a plain text in it is reported.
  ContentNames::CheckText(button.connectedTextString, faults);
});
const ContentRule<InteractiveSimpleBehaviour> interactiveRule([](InteractiveSimpleBehaviour& thing,
                                                                 Faults& faults) {
  ContentNames::CheckText(thing.textKey, faults);
});

// Both fields are checked on their own, so one record can give two faults.
const ContentRule<ReferenceIcon> iconRule([](ReferenceIcon& record, Faults& faults) {
  ContentNames::CheckSprite(record.icon, faults);
  ContentNames::CheckSprite(record.iconGroup, faults);
});
const ContentRule<ReferenceName> nameRule([](ReferenceName& record, Faults& faults) {
  // A name such as "12" needs no text, while "12a" is looked up. An empty one has no other
  // character either, so it counts as a number and is passed over.
  const bool isNumber = record.name.find_first_not_of("0123456789") == std::string::npos;  // as of ranks
  if (!isNumber) ContentNames::CheckText(record.name, faults);
});

const ContentRule<ReferenceGetter> getterRule([](ReferenceGetter& getter, Faults& faults) {
  // The getter carries its own type; the rules below hold a bare id and must name the type
  // themselves.
  ContentNames::CheckRecord(getter.referenceType, getter.referenceId, faults);
});
const ContentRule<RequirementTimeResource> timeRule([](RequirementTimeResource& timer, Faults& faults) {
  ContentNames::CheckRecord(ReferenceType::Resources, timer.timeResource, faults);
  ContentNames::CheckText(timer.label, faults);
});
const ContentRule<RequirementQuestComplete> questRule([](RequirementQuestComplete& quest, Faults& faults) {
  // The record and the label are independent: a quest that exists may still lack its text.
  ContentNames::CheckRecord(ReferenceType::Quests, quest.questId, faults);
  ContentNames::CheckText(quest.label, faults);
});
const ContentRule<ReferencePriceAds> advertRule([](ReferencePriceAds& price, Faults& faults) {
  ContentNames::CheckPlacement(price.placementId, faults);
});
const ContentRule<ReferenceQuestLong> questLongRule([](ReferenceQuestLong& quest, Faults& faults) {
  // The id must be among the Longs; one that exists only in another collection is still reported.
  ContentNames::CheckRecord(ReferenceType::Longs, quest.longId, faults);
});
const ContentRule<ReferenceQuestUnit> questUnitRule([](ReferenceQuestUnit& quest, Faults& faults) {
  ContentNames::CheckRecord(ReferenceType::Units, quest.unitId, faults);
});
const ContentRule<ReferenceRewardCounter> chainRule([](ReferenceRewardCounter& chain, Faults& faults) {
  ContentNames::CheckRecord(ReferenceType::Longs, chain.dataCounterId, faults);
});
// Any login may have to ask for another sign-in, or which progress to keep.
const ContentRule<PlayFabAPI> backendRule([](PlayFabAPI&, Faults& faults) {
  // The pages are fixed and come from no field, so the object itself is not looked at.
  for (const Page page : {Page::Login, Page::ServerData}) ContentNames::CheckPage(page, faults);
});
// This window and WindowPlaceInformer below both name a record of RewardsPlace, so a change of
// that type concerns both rules.
const ContentRule<WindowTournament> tournamentRule([](WindowTournament& window, Faults& faults) {
  ContentNames::CheckRecord(ReferenceType::RewardsPlace, window.dataRewardsId, faults);
});
const ContentRule<WindowPlaceInformer> placeRule([](WindowPlaceInformer& window, Faults& faults) {
  ContentNames::CheckRecord(ReferenceType::RewardsPlace, window.dataRewardsId, faults);
});

const ContentRule<UIButtonSetPage> pageButtonRule([](UIButtonSetPage& button, Faults& faults) {
  ContentNames::CheckPage(button.page, faults);
  // The way back is checked like the way in, since a page without a window fails in either
  // direction.
  ContentNames::CheckPage(button.returningPage, faults);
});
const ContentRule<PageButton> plainPageButtonRule([](PageButton& button, Faults& faults) {
  ContentNames::CheckPage(button.page, faults);
});
const ContentRule<WindowConverter> converterRule([](WindowConverter& window, Faults& faults) {
  ContentNames::CheckRecord(ReferenceType::Actions, window.actionId, faults);
});
const ContentRule<ReferenceResource> resourceRule([](ReferenceResource& resource, Faults& faults) {
  ContentNames::CheckPage(resource.pageOnClick, faults);
});
// Base is left out here, so a missing main page isn't reported again for each window that closes
// to it.
const ContentRule<Window> windowRule([](Window& window, Faults& faults) {
  // A game without a main page is told so when it starts.
  if (window.pageOnClose != Page::Base) ContentNames::CheckPage(window.pageOnClose, faults);
});
const ContentRule<COMMON::WindowLoadingScreen> loadingRule([](COMMON::WindowLoadingScreen& window,
                                                              Faults& faults) {
  // There is no exception for Base here: startPage goes to CheckPage whatever it is.
  ContentNames::CheckPage(window.startPage, faults);
});

}  // namespace

}  // namespace Morvik
