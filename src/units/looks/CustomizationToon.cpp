/*
 * Dresses a character in two strands. Init sorts the children of the root into slots by name,
 * picks a part for each slot and announces the slots; SetValues, NextSkin and SetSkin handle the
 * one texture that the collected materials share. Set isMine before Init, since it chooses between
 * the saved parts and random ones.
 */
#include "units/looks/CustomizationToon.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/saves/SaveKey.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Texture.h"
#include "engine/graphics/renderers/SkinnedRenderer.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "units/looks/CustomizationItem.h"

namespace Morvik {

void CustomizationToon::WhenStarted() {
  // Init may have been called already; a second run would build new slots and choose again.
  if (!Inited()) Init();
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
}

void CustomizationToon::Reaction(Message message, const Params& parameters) {
  if (message == Message::NextSkin) NextSkin(parameters.Get<int32_t>());
}

engine::Transform* CustomizationToon::Root() {
  if (!root) root = transform;
  return root;
}

// Parts

void CustomizationToon::Init() {
  slots_.clear();
  dictionarySlots_.clear();
  for (CustomizeType region : customizationParameters) {
    const std::string word = engine::Text::ToLower(engine::ToText(region));
    for (engine::Transform* part : Root()->Children()) {
      const std::string name = engine::Text::ToLower(part->object->name);
      // A region gets a slot only once a part matches. The name may match anywhere, so "head_body"
      // would go to both Head and Body.
      if (name.find(word) != std::string::npos)
        SlotOf(region)->Add(New<CustomizationItem>(name, part), part->object->IsActiveSelf());
    }
  }
  // Waits until all parts are sorted, because a slot checks the index against its count.
  for (ICustomizationSlot* slot : slots_) isMine ? slot->Load() : slot->Randomize();
  if (!isMine) SetSkin(engine::Client::Current().random.Int(0, SkinCount()));
  ExtensionsBase::Reaction(StaticType::UI, Message::ItemsInited, {slots_});
}

CustomizationSlot* CustomizationToon::SlotOf(CustomizeType region) {
  // A reference into the map, so the assignment below fills the entry. The list holds the same
  // slot object, in order of creation.
  Ref<CustomizationSlot>& slot = dictionarySlots_[region];
  if (!slot) {
    slot = New<CustomizationSlot>(region, isMine);
    slots_.emplace_back(slot.Get());
  }
  return slot;
}

// Skins

void CustomizationToon::SetValues(const std::vector<Ref<engine::Texture>>& skins, bool isMine) {
  const auto count = static_cast<int32_t>(skins.size());
  // Set before SetSkin, which saves the index only for the player's own character.
  this->isMine = isMine;
  for (int32_t i = 0; i < count; i++) this->skins.push_back(skins[i]);
  gotSkins_ = true;
  engine::Log::Info(engine::Text::Format("{0} - set skins: {1}", object->name, count), this);
  const int32_t saved = ExtensionMethods::Get(SaveKey::Skin, 0);
  // A saved index that does not fit falls back to the first: with five skins, 5 becomes 0.
  SetSkin(saved >= 0 && saved < count ? saved : 0);
}

bool CustomizationToon::HasSkins() {
  if (!skins.empty()) return true;
  engine::Log::Error(
      engine::Text::Format(gotSkins_ ? "{0} - Skins count is 0!" : "{0} - Skins is Null!", object->name),
      this);
  return false;
}

void CustomizationToon::SetSkin(int32_t index) {
  if (!HasSkins()) return;
  engine::Texture* skin = skins.at(index);
  // Collected on the first skin and used again for later ones.
  if (materials_.empty()) {
    for (auto* renderer : Root()->object->GetAllBelow<engine::SkinnedRenderer>(true)) {
      for (engine::Material* material : renderer->OwnMaterials()) {
        if (material) materials_.emplace_back(material);
      }
    }
  }
  for (engine::Material* material : materials_) material->SetTexture(skin);
  engine::Log::Info("SkinSet", this);
  ExtensionsBase::Reaction(StaticType::UI, Message::SkinSet, {skin});
  if (isMine) ExtensionMethods::Set(SaveKey::Skin, index);
}

void CustomizationToon::NextSkin(int32_t direction) {
  if (!HasSkins()) return;
  // Counted in 64 bits so that a large step cannot overflow. With five skins, the first step from
  // -1 goes to 0 for +1; for -1 it gives -2 and so wraps to 4.
  const int64_t wanted = int64_t{currentSkin_} + direction;
  currentSkin_ = wanted < 0 ? SkinCount() - 1 : wanted >= SkinCount() ? 0 : static_cast<int32_t>(wanted);
  SetSkin(currentSkin_);
}

void CustomizationToon::Describe(engine::Type& type) {
  type.Field("root", &CustomizationToon::root);
  type.Field("customizationParameters", &CustomizationToon::customizationParameters);
  type.Field("skins", &CustomizationToon::skins);
  type.Field("isMine", &CustomizationToon::isMine);
}
ENGINE_TYPE(CustomizationToon)

}  // namespace Morvik
