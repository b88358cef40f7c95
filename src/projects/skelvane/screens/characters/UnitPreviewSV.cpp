/*
 * Keeps one model active for each of two teams: the one whose name equals the reference id of that
 * team's current character. Start-up indexes the models by name and subscribes to the UI messages.
 * A loaded profile supplies the collection of characters, and a change in that collection runs
 * ActivateModel for both teams. The page message only switches the whole object on or off. The
 * index must be filled before the first ActivateModel, because the models are looked up in it.
 */
#include "projects/skelvane/screens/characters/UnitPreviewSV.h"

#include <algorithm>

#include "core/debug/DebugSubject.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/references/ReferenceType.h"
#include "engine/objects/Map.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/skelvane/data/characters/DataUnitSkelvane.h"
#include "projects/skelvane/data/characters/DataUnitsSkelvane.h"
#include "projects/skelvane/data/characters/ReferenceUnitSkelvane.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "ui/pages/Page.h"

namespace Morvik {

void UnitPreviewSV::WhenStarted() {
  object->KeepAcrossScenes();
  for (engine::SceneObject* model : models) modelsById_.set(model->name, model);
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  auto* units = ExtensionsBase::GetDatas<DataUnitsSkelvane>(ReferenceType::Units);
  if (units && !units->Items().empty()) OnProfileLoaded();  // it was before
}

void UnitPreviewSV::Reaction(Message message, const Params& parameters) {
  if (message == Message::SetPage) object->SetActive(parameters.Get<Page>() == Page::Base);
  if (message == Message::ProfileLoaded) OnProfileLoaded();
}

void UnitPreviewSV::OnProfileLoaded() {
  // A profile may load more than once. Unsubscribing first avoids a second subscription to the
  // same collection, or one left behind on the old collection.
  if (dataUnits_) dataUnits_->OnChangedCollection.Remove(this, &UnitPreviewSV::OnChangeUnits);
  dataUnits_ = ExtensionsBase::GetDatas<DataUnitsSkelvane>(ReferenceType::Units);
  if (!dataUnits_) return;
  dataUnits_->OnChangedCollection.Add(this, &UnitPreviewSV::OnChangeUnits);
  OnChangeUnits();
}

void UnitPreviewSV::OnChangeUnits() {
  ActivateModel(HuntTeams::survivors);
  ActivateModel(HuntTeams::hunter);
}

void UnitPreviewSV::ActivateModel(int32_t team) {
  DataUnitSkelvane* unit = dataUnits_ ? dataUnits_->GetCurrent(team) : nullptr;
  const Ref<engine::SceneObject>* found = unit ? modelsById_.find(unit->ReferenceId()) : nullptr;
  // A character without a model is logged and then treated like no character: the team's previous
  // model is switched off and nothing takes its place.
  if (unit && !found) DebugTools::Error(DebugSubject::DEV1, "Can't found: {0}", unit->ReferenceId());
  engine::SceneObject* model = found ? found->Get() : nullptr;
  // Switching the same model off and on would restart its animation.
  if (currentModels_[team].Get() != model) ExtensionMethods::SafeSetGOstate(currentModels_[team], false);
  currentModels_[team] = model;
  ExtensionMethods::SafeSetGOstate(model, true);
}

void UnitPreviewSV::Check(engine::Faults& faults) {
  auto* characters = ExtensionsBase::GetRefs<ReferenceUnitsSkelvane>(ReferenceType::Units);
  if (!characters) return;
  for (ReferenceUnitSkelvane* character : characters->items) {
    // The names must match exactly, since WhenStarted uses them as the keys under which
    // ActivateModel searches.
    if (std::ranges::none_of(models,
                             [&](engine::SceneObject* model) { return model->name == character->Id(); }))
      faults.push_back("The preview has no model named " + character->Id());
  }
}

void UnitPreviewSV::Describe(engine::Type& type) {
  type.Field("models", &UnitPreviewSV::models);
  type.Rule<&UnitPreviewSV::Check>();
}
ENGINE_TYPE(UnitPreviewSV)

}  // namespace Morvik
