/*
 * Finds the words for an objective by building translation keys from its ID and adding endings for
 * the map, for what is lacking or for the remark. Whether such a text exists is tested first, so a
 * special key gives way to the plainer one. Name needs just the quest and its terms, while Remark
 * first picks the part that is next and then fills in that part's numbers.
 */
#include "projects/skelvane/screens/hud/ObjectiveText.h"

#include <algorithm>
#include <cstdint>

#include "combat/quests/IQuest.h"
#include "combat/quests/IQuestDispatcher.h"
#include "combat/quests/IQuestObject.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "engine/objects/Text.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "projects/skelvane/map/ITerms.h"
#include "projects/skelvane/map/MapEvents.h"

namespace Morvik {

namespace {

// A personal copy is named like its template.
std::string BaseIdOf(IQuest* quest) { return quest->ID().substr(0, quest->ID().find('_')); }

// A text counts as missing when Translate hands the key back unchanged.
bool Exists(const std::string& key) { return ExtensionMethods::Translate(key) != key; }

// Parts that the dispatcher doesn't know are left out, and without a dispatcher the list is empty.
std::vector<IQuest*> PartsOf(IQuest* quest) {
  std::vector<IQuest*> parts;
  IQuestDispatcher* dispatcher = OptionalServices::QuestDispatcher();
  for (const std::string& id : quest->Subquests()) {
    if (IQuest* part = dispatcher ? dispatcher->GetQuestByID(id) : nullptr) parts.push_back(part);
  }
  return parts;
}

ITerms* TermsOf(IQuest* quest) {
  for (IQuestObject* each : quest->Objects()) {
    engine::Transform* thing = each ? each->Transform() : nullptr;
    if (auto* terms = thing ? thing->object->Get<ITerms>() : nullptr) return terms;
  }
  return nullptr;
}

// What keeps the player from it, or the other side, has a text of its own.
std::string FittingKey(const std::string& key, ITerms* terms, IQuest* quest) {
  // Terms take precedence: whether the quest has ceased is asked only when there are none.
  const std::string lack = terms ? terms->Lack() : quest->Ceased() ? ".ceased" : "";
  return !lack.empty() && Exists(key + lack) ? key + lack : key;
}

// What can be done now comes before what has to wait until the kiosk opens, say.
IQuest* NextOf(const std::vector<IQuest*>& parts) {
  const auto isOpen = [](IQuest* part) { return !part->Complete(); };
  const auto canBeDone = [&](IQuest* part) {
    ITerms* terms = TermsOf(part);
    return isOpen(part) && part->Active() && !(terms && terms->Lack() == ".closed");
  };
  auto next = std::ranges::find_if(parts, canBeDone);
  // If nothing can be done now, the first open part is taken, even a waiting one. None is left
  // when all are complete.
  if (next == parts.end()) next = std::ranges::find_if(parts, isOpen);
  return next == parts.end() ? nullptr : *next;
}

}  // namespace

bool ObjectiveText::HasTerms(IQuest* quest) {
  return quest->AutoCompleteTime() > 0 || TermsOf(quest) || std::ranges::any_of(PartsOf(quest), TermsOf);
}

std::string ObjectiveText::KeyOnThisMap(const std::string& key) {
  // A map ID ending in ".mountain" adds that ending. Without a dot, rfind gives npos, which min
  // cuts to the size, so nothing is added; substr would throw at npos.
  const std::string map = MapEvents::MapId(), own = key + map.substr(std::min(map.rfind('.'), map.size()));
  return Exists(own) ? own : key;
}

std::string ObjectiveText::SignName(const std::string& icon) {
  const std::string key = KeyOnThisMap("map_sign_" + icon.substr(icon.rfind('/') + 1));
  return Exists(key) ? ExtensionMethods::Translate(key) : "";
}

std::string ObjectiveText::Name(IQuest* quest) {
  // An ID without '_' is used whole. Once nothing is left to complete, the plain name returns.
  const std::string key = KeyOnThisMap(BaseIdOf(quest));
  return ExtensionMethods::Translate(quest->LeftToComplete() > 0 ? FittingKey(key, TermsOf(quest), quest)
                                                                 : key);
}

std::string ObjectiveText::Remark(IQuest* quest) {
  const std::vector<IQuest*> parts = PartsOf(quest);
  IQuest* next = NextOf(parts);
  if (!next) next = quest;
  ITerms* terms = TermsOf(next);
  const std::string key = FittingKey(BaseIdOf(next) + ".value", terms, quest), custom = quest->CustomString();
  if (!Exists(key)) return custom;
  const std::string text = ExtensionMethods::Translate(key);
  // The sources of the values are tried in order: terms, remaining time, custom string, and at
  // last the counts.
  if (terms) return terms->Fill(text);
  if (next->AutoCompleteTime() > 0)
    return engine::Text::Format(text, ExtensionMethods::ToTime(next->TimeLeft()));
  if (!custom.empty()) {
    // "3|10" gives 3 and 10. Without a bar, the whole string is the first value and the second is
    // empty.
    const size_t bar = custom.find('|');  // before the second value, if there is one
    return engine::Text::Format(text, custom.substr(0, bar),
                                bar < custom.size() ? custom.substr(bar + 1) : "");
  }
  int64_t done = 0, all = 0;
  for (IQuest* part : parts) {
    // Only copies of the same template are added up: 2 of 3 and 0 of 3 give 2 and 6.
    if (BaseIdOf(part) != BaseIdOf(next)) continue;
    done += part->CompletedCount();
    all += part->AmountToComplete();
  }
  return engine::Text::Format(text, done, all);
}

}  // namespace Morvik
