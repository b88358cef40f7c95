/*
 * Decides whether the entry to a leaderboard is hidden, previewed or open. WhenCreated takes the
 * starting state from the features' own Show flags and then applies the current rank; later RankUp
 * messages go through Reaction and Update to SetState, which sets the flag of the feature reached
 * and refreshes the view. The view is derived from those flags, not from state_. Separately, the
 * caption follows the player's place whenever the leaderboard changes.
 */
#include "online/leaderboards/views/TopChecker.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/IEventsQueue.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "core/services/StaticType.h"
#include "data/features/DataFeature.h"
#include "data/features/ReferenceFeatureMerge.h"
#include "data/references/ReferenceType.h"
#include "data/requirements/RequirementUnitLevel.h"
#include "economy/ranks/IRank.h"
#include "economy/ranks/IRankSystem.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "online/leaderboards/DataTop.h"
#include "ui/pages/Page.h"

namespace Morvik {

namespace {

bool IsShown(DataFeature* feature) { return feature && feature->Show(); }

// The rank must not be null; Reaction sees to that. A feature without a reference or a requirement
// counts as not reached. With a required level of 5, level 5 passes and level 4 does not.
bool Reaches(IRank* rank, DataFeature* feature) {
  auto* reference = feature ? As<ReferenceFeatureMerge>(feature->Reference()) : nullptr;
  return reference && reference->Requirement() && rank->Level() >= reference->Requirement()->UnitLevel();
}

}  // namespace

void TopChecker::WhenCreated() {
  FeatureChecker::WhenCreated();
  dataFeature = GetData<DataFeature>(ReferenceType::Features, dataId);
  previewDataFeature_ = GetData<DataFeature>(ReferenceType::Features, dataPreviewId);
  dataTop_ = GetData<DataTop>(ReferenceType::Tops, dataTopId);
  if (dataTop_) dataTop_->OnChangedItem.Add(this, &TopChecker::OnChangedTop);
  OnChangedTop();
  // Set before the first Reaction, so that a preview already shown is no change for SetState.
  state_ = IsShown(dataFeature)           ? TopState::Open
           : IsShown(previewDataFeature_) ? TopState::Preview
                                          : TopState::Hide;
  // Applies the current rank by hand, as ranks gained before this object existed send it no
  // message.
  if (auto* ranks = OptionalServices::RankSystem()) Reaction(Message::RankUp, {ranks->Current()});
  // Needed even after the Reaction, because SetState refreshes the view only on a change.
  UpdateView();
  // Once open there is nothing left to wait for: Reaction would return at its first line.
  if (state_ != TopState::Open) ExtensionsBase::AddSubscriber(StaticType::RankSystem, this);
}

void TopChecker::Reaction(Message message, const Params& parameters) {
  if (message != Message::RankUp || IsShown(dataFeature)) return;
  // A message without a rank falls back on the last one known.
  if (IRank* rank = parameters.Get<IRank>()) rank_ = rank;
  if (rank_) Update();
}

void TopChecker::OnPreviewClick() {
  constexpr int32_t seconds = 3;
  ExtensionsBase::Reaction(StaticType::UI, Message::ShowWarning,
                           {ExtensionMethods::Translate(previewHint), seconds});
}

void TopChecker::Update() {
  // The feature itself is checked first and wins over the preview. If the preview needs level 3
  // and the feature level 5, level 2 hides both, level 4 previews and level 5 opens.
  if (!Reaches(rank_, dataFeature)) {
    SetState(Reaches(rank_, previewDataFeature_) ? TopState::Preview : TopState::Hide);
  } else if (SetState(TopState::Open)) {
    // Queued only when the state has just turned to Open, so further ranks do not congratulate
    // again.
    EventsQueue()->AddToQueue(
        StaticType::UI, Message::RequestPage, true, 0,
        {Page::CongratulationFeature, dataFeature->Reference()->Icon(), dataFeature->Reference()->Name()});
  }
}

bool TopChecker::SetState(TopState state) {
  // The new state is stored even before the comparison; an equal one ends here without touching
  // flags or view.
  if (std::exchange(state_, state) == state) return false;
  // Update chooses Preview or Open only after Reaches has found the feature in question, hence no
  // null checks. The flags have to be set before UpdateView, which reads them.
  if (state == TopState::Preview) previewDataFeature_->SetShow();
  if (state == TopState::Open) dataFeature->SetShow();
  UpdateView();
  return true;
}

// The preview gives way once the feature is shown, so the two are never on together.
void TopChecker::UpdateView() {
  ExtensionMethods::SafeSetGOstate(FinalTransf, IsShown(dataFeature));
  ExtensionMethods::SafeSetGOstate(PreviewTransf, !IsShown(dataFeature) && IsShown(previewDataFeature_));
}

void TopChecker::OnChangedTop() {
  // Until the player has entered and has a place, the caption keeps its text. Place counts from
  // zero, so 0 is shown as 1.
  if (dataTop_ && dataTop_->Entered() && dataTop_->Place() >= 0)
    ExtensionMethods::SafeSetText(
        captionText, ExtensionMethods::ToFormatNumber(static_cast<double>(dataTop_->Place() + 1)));
}

void TopChecker::Describe(engine::Type& type) {
  type.Field("captionText", &TopChecker::captionText);
  type.Field("dataTopId", &TopChecker::dataTopId);
  type.Field("dataPreviewId", &TopChecker::dataPreviewId);
  type.Field("PreviewTransf", &TopChecker::PreviewTransf);
  type.Field("FinalTransf", &TopChecker::FinalTransf);
  type.Field("previewHint", &TopChecker::previewHint);
  type.Method("OnPreviewClick", &TopChecker::OnPreviewClick);
}
ENGINE_TYPE(TopChecker)

}  // namespace Morvik
