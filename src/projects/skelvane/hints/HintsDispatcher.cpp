/*
 * Decides which hints are shown and for how long, driven by messages. A SendHint has to pass
 * ReferenceCheck and the cooldown; Show then starts a Showing routine, held in activeHints under
 * its hint, which records the showing, sends HintBegin, waits, and ends through OnTimeOut and Hide
 * with HintEnd. A processor whose hint passes ReferenceCheck also enters waitForActivationHints,
 * and CheckPeriodically repeats its request from there in passes a second apart. Messages about
 * the survivors' progress become requests without a processor, which aren't repeated.
 */
#include "projects/skelvane/hints/HintsDispatcher.h"

#include <algorithm>
#include <unordered_set>

#include "combat/interaction/LocalUnit.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/levels/MapType.h"
#include "data/values/DataBool.h"
#include "data/values/DataLong.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/skelvane/hints/DataHint.h"
#include "projects/skelvane/hints/ExtensionsSkelvane.h"
#include "projects/skelvane/hints/HintProcessor.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

namespace {

DataHint* RecordOf(ReferenceHint* hint) { return hint ? As<DataHint>(hint->Data()) : nullptr; }

bool Lists(const std::vector<Link<HintProcessor>>& list, HintProcessor* processor) {
  return std::find(list.begin(), list.end(), processor) != list.end();
}

}  // namespace

void HintsDispatcher::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  Start(CheckPeriodically(), &checkRoutine);
}

void HintsDispatcher::WhenDestroyed() {
  Clear();
  StaticBehaviour::WhenDestroyed();
}

void HintsDispatcher::Reaction(Message message, const Params& parameters) {
  switch (message) {
    case Message::InformerShow:
      return OnInformer(parameters.Get<std::string>());
    case Message::PlayerPreEscaped:
      return SendEventHint(refGetterEscape);
    case Message::SendHint:
      return OnSendHint(parameters);
    case Message::HideHint:
      return OnHideHint(parameters.Get<ReferenceHint>(), parameters.Get<HintProcessor>());
    case Message::LevelLoaded:
      if (parameters.Get<MapType>() == MapType::Hangar) ForgetMatch();
      return;
    default:
      return;
  }
}

bool HintsDispatcher::KillerCheck() {
  IUnitController* player = LocalUnit::Current();
  // Without a local unit the answer is no, so no event hint is sent then.
  return player && player->Team() != HuntTeams::survivors;
}

void HintsDispatcher::OnInformer(const std::string& text) {
  const auto mentions = [&](std::string_view word) { return engine::Text::Contains(text, word); };
  // The first match wins: a text with both "find" and "fear" sends only the pick-up hint.
  if (mentions("collect") || mentions("find")) {
    SendEventHint(refGetterPickUp);
  } else if (mentions("fixMain")) {
    SendEventHint(refGetterElectricity);
  } else if (mentions("fear")) {
    SendEventHint(refGetterScream);
  }
}

void HintsDispatcher::SendEventHint(ReferenceGetter& getter) {
  if (!KillerCheck()) return;
  Reference* hint = nullptr;
  // The result may be ignored: for "hints.empty" the hint stays null, and OnSendHint drops the
  // request in ReferenceCheck.
  ExtensionsSkelvane::GetRefNotNull(&getter, hint);
  ExtensionsBase::Reaction(StaticType::UI, Message::SendHint, {transform, hint});
}

void HintsDispatcher::OnSendHint(const Params& parameters) {
  auto* processor = parameters.Get<HintProcessor>();
  // The processor made its request before the end of the frame, and its conditions or visitor may
  // have changed since, so it chooses again.
  if (processor) processor->UpdateData();
  ReferenceHint* hint = processor ? processor->Reference() : parameters.Get<ReferenceHint>();
  if (!ReferenceCheck(hint)) return;
  // The record can't be null here, since ReferenceCheck refuses a hint without one.
  if (RecordOf(hint)->CooldownFinished()) {
    if (processor) showingHints.emplace_back(processor);
    Show(hint, processor ? processor->transform : parameters.Get<engine::Transform>(), processor);
  }
  // This is reached during the cooldown too, which is how a hint that comes too early gets its
  // later chance. The check keeps a repeated request from listing the processor twice.
  if (processor && !Lists(waitForActivationHints, processor)) waitForActivationHints.emplace_back(processor);
}

void HintsDispatcher::OnHideHint(ReferenceHint* hint, HintProcessor* processor) {
  if (!hint) return;
  std::erase(waitForActivationHints, processor);
  if (const Routine* showing = activeHints.find(hint)) {
    // The routine is stopped first, or it would wake later and end the hint a second time.
    showing->Stop();
    OnTimeOut(hint, processor);
  }
}

void HintsDispatcher::OnEnter(const Params& parameters) {
  auto* processor = parameters.Get<HintProcessor>();
  if (!processor || !CanShow(processor) || !CanShowByCooldown(processor->Reference())) return;
  // While it is listed here, CheckPeriodically passes over this processor; OnTimeOut takes it off
  // again.
  activated.emplace_back(processor);
  Show(processor->Reference(), processor->transform, processor);
}

Routine HintsDispatcher::CheckPeriodically() {
  for (;;) {
    // By index, since each request comes back to this service and may change the list.
    for (size_t i = 0; i < waitForActivationHints.size(); i++) {
      HintProcessor* processor = waitForActivationHints[i];
      if (!processor) continue;
      processor->UpdateData();
      // UpdateData has just run, so a processor whose visitor has left has no hint and is skipped,
      // but it stays listed for his return.
      if (Lists(activated, processor) || !CanShowByCooldown(processor->Reference())) continue;
      if (processor->IsOn()) {
        ExtensionsBase::Reaction(StaticType::UI, Message::SendHint, {processor, processor->transform});
      } else {
        co_await NextFrame();
      }
    }
    co_await Seconds(1);
  }
}

bool HintsDispatcher::ReferenceCheck(ReferenceHint* reference) {
  DataHint* record = RecordOf(reference);
  if (!record) return false;
  auto* battles = dataBattles.GetData<DataLong>();
  auto* wanted = dataHints.GetData<DataBool>();
  // Without a battle count the player passes as new. With battlesCount 1, he passes after 0 or 1
  // battles; from 2 on, the hints setting must be on.
  const bool isNewPlayer = !battles || reference->battlesCount >= battles->Value();
  return (isNewPlayer || (wanted && wanted->Value())) && record->IsAvailable();
}

bool HintsDispatcher::CanShow(HintProcessor* processor) {
  processor->UpdateData();
  return ReferenceCheck(processor->Reference());
}

bool HintsDispatcher::CanShowByCooldown(ReferenceHint* reference) {
  DataHint* record = RecordOf(reference);
  return record && record->IsAvailable() && record->CooldownFinished();
}

float HintsDispatcher::GetShowTime(ReferenceHint* hint) const {
  const size_t characters = engine::Text::Length(ExtensionMethods::Translate(hint->textKey));
  // With the default values, 10 characters would give 3 seconds and are raised to 5, while 40
  // characters give 12.
  return std::max(minShowTime, ShowTimeByChar * static_cast<float>(characters));
}

void HintsDispatcher::Show(ReferenceHint* hint, engine::Transform* target, HintProcessor* processor) {
  activeHints[hint].Stop();  // without a cooldown, the last showing may be due to end in this very frame
  Start(Showing(hint, target, processor), &activeHints[hint]);
}

Routine HintsDispatcher::Showing(Ref<ReferenceHint> hint, Link<engine::Transform> target,
                                 Link<HintProcessor> processor) {
  const float seconds = GetShowTime(hint);
  // The showing counts from its start, so a hint that is hidden early has still used up one of its
  // showings.
  RecordOf(hint)->OnShowHint(seconds);
  ExtensionsBase::Reaction(StaticType::UI, Message::HintBegin, {target.Get(), hint.Get()});
  co_await Seconds(seconds);
  OnTimeOut(hint, processor);
}

void HintsDispatcher::OnTimeOut(ReferenceHint* hint, HintProcessor* processor) {
  // Both lists let go of the processor before Hide sends HintEnd, so whoever reacts to that
  // message finds it free again.
  std::erase(activated, processor);
  std::erase(showingHints, processor);
  Hide(hint);
}

void HintsDispatcher::Hide(ReferenceHint* reference) {
  if (DataHint* record = RecordOf(reference)) record->OnHideHint();
  activeHints.erase(reference);
  ExtensionsBase::Reaction(StaticType::UI, Message::HintEnd, {reference});
}

void HintsDispatcher::Clear() {
  // The loop runs over a copy, because Hide erases the entry from activeHints itself.
  for (auto [hint, showing] : engine::Map(activeHints)) {
    showing.Stop();
    Hide(hint);
  }
  showingHints.clear();
}

void HintsDispatcher::ForgetMatch() {
  Clear();
  // Clear leaves this list alone; without emptying it, processors of the finished match would go
  // on being checked in the hangar.
  waitForActivationHints.clear();
  activated.clear();
}

void HintsDispatcher::RemoveDuplicates() {
  auto* hints = ExtensionsBase::GetRefs<ReferenceHintsSkelvane>(ReferenceType::Hints);
  if (!hints) return;
  // The empty id counts as taken from the start, and the first hint with an id is kept: "a", "",
  // "a", "b" leaves "a" and "b".
  std::unordered_set<std::string> taken = {""};
  std::vector<Ref<ReferenceHint>> kept;
  for (ReferenceHint* hint : hints->items) {
    if (taken.insert(hint->id).second) kept.emplace_back(hint);
  }
  hints->SetList(std::move(kept));
}

void HintsDispatcher::Describe(engine::Type& type) {
  using Self = HintsDispatcher;
  type.Field("ShowTimeByChar", &Self::ShowTimeByChar);
  type.Field("minShowTime", &Self::minShowTime);
  type.Field("refGetterPickUp", &Self::refGetterPickUp);
  type.Field("refGetterElectricity", &Self::refGetterElectricity);
  type.Field("refGetterScream", &Self::refGetterScream);
  type.Field("refGetterEscape", &Self::refGetterEscape);
  type.Field("debugEnabled", &Self::debugEnabled);
  type.Field("dataBattles", &Self::dataBattles);
  type.Field("dataHints", &Self::dataHints);
  type.Method("RemoveDuplicates", &Self::RemoveDuplicates);
}
ENGINE_TYPE(HintsDispatcher)

}  // namespace Morvik
