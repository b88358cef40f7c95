#pragma once

#include <cstdint>
#include <vector>

#include "core/messages/Subscriber.h"
#include "engine/objects/Map.h"
#include "engine/scene/Component.h"
#include "units/looks/CustomizationSlot.h"

namespace engine {
class Material;
class Texture;
}  // namespace engine

namespace Morvik {

// The looks of a toon character: for each region one of its parts, and a skin for all its materials. The
// player's own character wears what he has chosen, others draw lots.
class CustomizationToon : public engine::Component, public Subscriber {
 public:
  // Each of its children whose name contains that of a region, in any case, is a part for that region.
  Ref<engine::Transform> root;
  std::vector<CustomizeType> customizationParameters = {CustomizeType::Head, CustomizeType::Body,
                                                        CustomizeType::Extra, CustomizeType::Legs};
  std::vector<Ref<engine::Texture>> skins;
  bool isMine = false;

  bool Inited() const { return !slots_.empty(); }
  const engine::Map<CustomizeType, Ref<CustomizationSlot>>& DictionarySlots() const {
    return dictionarySlots_;
  }

  // Finds the parts, chooses among them, and tells everybody its slots: ItemsInited.
  void Init();
  // Adds the skins and puts on the one that the player has chosen.
  void SetValues(const std::vector<Ref<engine::Texture>>& skins, bool isMine);
  void SetSkin(int32_t index);
  // Counts on from its own last step, whatever was put on meanwhile.
  void NextSkin(int32_t direction);

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  engine::Transform* Root();
  CustomizationSlot* SlotOf(CustomizeType region);
  int32_t SkinCount() const { return static_cast<int32_t>(skins.size()); }
  // Logs an error if not.
  bool HasSkins();

  std::vector<Ref<ICustomizationSlot>> slots_;
  engine::Map<CustomizeType, Ref<CustomizationSlot>> dictionarySlots_;
  bool gotSkins_ = false;  // if only an empty list
  int32_t currentSkin_ = -1;
  std::vector<Ref<engine::Material>> materials_;
};

}  // namespace Morvik
