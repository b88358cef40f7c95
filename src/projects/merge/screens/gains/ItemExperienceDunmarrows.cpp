/*
 * Shows a rank's level or experience with the player's name, and flies an effect from each merge
 * to the bar. WhenStarted subscribes to the UI and the rank system and fetches the rank and the
 * name's data; after that, messages drive the redraws through Reaction. While an effect is in
 * flight it is kept in flying_, so a page change can end it early through OnEndEffect, the same
 * method that handles an arrival.
 */
#include "projects/merge/screens/gains/ItemExperienceDunmarrows.h"

#include <utility>

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/values/Clamper.h"
#include "data/values/DataString.h"
#include "economy/ranks/IRank.h"
#include "economy/ranks/IRankSystem.h"
#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Slider.h"
#include "media/effects/IEffects.h"
#include "media/tweens/TweenExtensions.h"
#include "online/players/PlayerNames.h"
#include "projects/merge/hud/HarbourEffect.h"

namespace Morvik {

void ItemExperienceDunmarrows::Initialize(const Params& parameters) {
  const auto name = parameters.Get<std::string>();
  object->name = name.empty() ? "ItemExperience" : name;
  transform->SetSiblingIndex(parameters.Get<int32_t>());
}

void ItemExperienceDunmarrows::WhenStarted() {
  // When nothing is playing, there is no subscription and rank_ and dataString_ stay empty, which
  // is why the update methods test them.
  if (!IsPlaying()) return;
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  ExtensionsBase::AddSubscriber(StaticType::RankSystem, this);
  if (IRankSystem* ranks = RankSystem()) rank_ = ranks->Current();
  dataString_ = GetData<DataString>(ReferenceType::Strings, dataUserNameStringId);
  if (dataString_) dataString_->OnChangedItem.Add(this, &ItemExperienceDunmarrows::UpdateUserName);
  UpdateInfo();
}

void ItemExperienceDunmarrows::Reaction(Message message, const Params& parameters) {
  if (message == Message::MergeUnit) {
    if (auto* merged = parameters.Get<engine::Transform>()) PlayEffect(merged);
  } else if (message == Message::SetPage && !HarbourEffect::IsInSight()) {
    // The list is emptied before the loop because OnEndEffect erases from flying_, and erasing
    // from the vector being walked would invalidate the loop's iterators.
    for (engine::Transform* effect : std::exchange(flying_, {})) {
      // The tween has to stop before OnEndEffect puts the effect into the pool, or it could go on
      // moving a pooled object.
      TweenExtensions::StopAllTweens(effect);
      OnEndEffect(effect);
    }
  } else if (message == Message::RankUp) {
    // A message without a rank keeps the previous one.
    if (auto* rank = parameters.Get<IRank>()) rank_ = rank;
    UpdateInfo();
  } else if (message == Message::TranslateAll) {
    UpdateUserName();
  }
}

void ItemExperienceDunmarrows::UpdateInfo() {
  if (!rank_) return;
  // With expText set, experience is shown as for example "30 / 100" and userLevelText is left
  // untouched; otherwise the level is shown.
  if (expText) {
    const Clamper* experience = rank_->Expa();
    if (experience) expText->SetText(engine::Text::Format("{0} / {1}", experience->current, experience->max));
  } else {
    ExtensionMethods::SafeSetText(userLevelText, engine::ToText(rank_->Level()));
  }
  ExtensionMethods::SafeSetSprite(icon, rank_->Icon());
  OnUpdateRank();
  UpdateUserName();
}

void ItemExperienceDunmarrows::OnUpdateRank() {
  // A missing rank or missing experience counts as 0, so the bar is emptied instead of keeping an
  // old value.
  const float share = rank_ && rank_->Expa() ? rank_->Expa()->Percent() : 0;
  ExtensionMethods::SafeSetValue(slider, share);
  ExtensionMethods::SafeSetFill(fillExpImage, share);
}

void ItemExperienceDunmarrows::UpdateUserName() {
  if (dataString_) PlayerNames::Show(userName, dataString_->Value());
}

void ItemExperienceDunmarrows::PlayEffect(engine::Transform* target) {
  // With the harbour out of sight there is no flight to wait for, so the bar is updated at once.
  if (!HarbourEffect::IsInSight()) return OnUpdateRank();
  IEffects* effects = Effects();
  engine::Transform* effect =
      effects ? effects->Play(expEffectId, target->Position(), engine::Quaternion::Identity()) : nullptr;
  if (!effect || !slider) return;
  flying_.emplace_back(effect);
  const engine::Transform* space = effect->Parent();
  // The target is converted into the space of the effect's parent; without a parent the slider's
  // position is used as it is.
  const engine::Vector3 end =
      space ? space->PointToLocal(slider->transform->Position()) : slider->transform->Position();
  TweenExtensions::TweenPosition(
      effect, {this, [this, flying = Ref<engine::Transform>(effect)] { OnEndEffect(flying); }}, end, 1,
      TweenMode::OneWay);
}

void ItemExperienceDunmarrows::OnEndEffect(engine::Transform* effect) {
  // After a page change the list is already empty and this does nothing; after a normal arrival it
  // removes the finished effect.
  std::erase(flying_, effect);
  if (effect) {
    DebugTools::Log(this, DebugSubject::PROG, "OnEndEffect: {0}", effect->object->name);
    if (IEffects* effects = Effects())
      effects->PutIntoPool(expEffectId, effect->object->Get<engine::ParticleSystem>());
  }
  OnUpdateRank();
}

void ItemExperienceDunmarrows::Describe(engine::Type& type) {
  type.Field("icon", &ItemExperienceDunmarrows::icon);
  type.Field("userLevelText", &ItemExperienceDunmarrows::userLevelText);
  type.Field("userName", &ItemExperienceDunmarrows::userName);
  type.Field("expText", &ItemExperienceDunmarrows::expText);
  type.Field("slider", &ItemExperienceDunmarrows::slider);
  type.Field("fillExpImage", &ItemExperienceDunmarrows::fillExpImage);
  type.Field("dataUserNameStringId", &ItemExperienceDunmarrows::dataUserNameStringId);
  type.Field("expEffectId", &ItemExperienceDunmarrows::expEffectId);
}
ENGINE_TYPE(ItemExperienceDunmarrows)

}  // namespace Morvik
