/*
 * Shows a collectable gift and books its reward. Init has to come first: it stores the two data
 * objects of the gift and dresses the statue, either by switching on one of the variants or by
 * giving the renderer the mesh and material of the unit. Get then hides the statue for whoever
 * took it, but counts it only for the local player.
 */
#include "projects/crowd/map/UnitGift.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/OptionalServices.h"
#include "core/values/Clamper.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "data/values/DataLong.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/renderers/MeshRenderer.h"
#include "engine/objects/Type.h"
#include "media/effects/IEffects.h"
#include "projects/crowd/crowds/PlayerCrowd.h"
#include "projects/crowd/data/objects/DataUnitCrowd.h"
#include "projects/crowd/data/objects/ReferenceUnitCrowd.h"
#include "projects/crowd/map/DataUnitGift.h"
#include "projects/crowd/match/BattleNotice.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "world/events/ReferenceGameEvent.h"

namespace Morvik {

void UnitGift::Init(DataUnitGift* gift) {
  dataLong_ = gift->DataLong();
  dataUnit_ = gift->DataUnit();
  object->name = "gift[" + gift->dataLongId + "]";
  // Without a renderer the look is picked at random and has no link with dataUnit_; the other
  // variants are switched off.
  if (!renderer) {
    const Ref<engine::SceneObject> shown = ExtensionMethods::RandomElement(variants);
    for (engine::SceneObject* variant : variants) variant->SetActive(variant == shown);
    return;
  }
  ReferenceUnitCrowd* look = dataUnit_ ? dataUnit_->Reference() : nullptr;
  if (!look) return;
  renderer->mesh = look->MeshNA();
  renderer->SetSharedMaterial(look->Material());
  // A unit with no type of its own stands on the usual podium; a podium missing from the prefab is
  // skipped.
  const std::string podium = look->TypeObject().empty() ? "label_usual" : look->TypeObject();
  if (engine::Transform* marker = transform->Find("Podium/" + podium)) marker->object->SetActive(true);
}

void UnitGift::Get(bool isMine, PlayerCrowd* player) {
  // Hidden before anything else, whoever took it.
  object->SetActive(false);
  if (isMine && dataLong_) {
    // The setting is cut to a whole number, so 2.9 counts as 2; with no event it is 1.
    const int64_t count =
        eventProcessor.Check()
            ? static_cast<int64_t>(eventProcessor.Reference()->settings->Get(SettingName::Count)->current)
            : 1;
    dataLong_->Increment(count);
    // Only the message depends on the page: the data and the statistic grow by the same count
    // either way.
    if (BattleNotice::MayShow())
      UI()->Reaction(Message::RequestPage,
                     {Page::Congratulation, dataLong_->GetText(), engine::Color::White(), 2, getSound});
    player->IncrementStat("statuette", static_cast<double>(count));
  }
  IEffects* effects = getEffect == -1 ? nullptr : OptionalServices::Effects();
  if (effects) effects->Play(getEffect, transform->Position(), engine::Quaternion::Identity());
}

void UnitGift::Describe(engine::Type& type) {
  type.Field("variants", &UnitGift::variants);
  type.Field("renderer", &UnitGift::renderer);
  type.Field("getEffect", &UnitGift::getEffect);
  type.Field("getSound", &UnitGift::getSound);
  type.Field("eventProcessor", &UnitGift::eventProcessor);
}
ENGINE_TYPE(UnitGift)

}  // namespace Morvik
