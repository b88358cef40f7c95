#pragma once

#include "core/services/BehaviourBase.h"
#include "projects/skelvane/data/skins/UnitSkin.h"

namespace Morvik {

// Switches a character's model between its skins.
class SkinPurchaseManager : public BehaviourBase {
 public:
  // The ids of the two skins that every character has.
  static constexpr const char* defaultSkin = "default";
  static constexpr const char* alternativeSkin = "alternative";

  bool debug = true;  // the keys O and P go through the skins, in every build
  std::vector<Ref<UnitSkin>> skins;
  int32_t currentSkinIndex = -1;  // -1 until one is set

  // Null until one is set.
  UnitSkin* CurrentSkin() const;
  // An unknown id or index is logged, and changes nothing.
  void Set(const std::string& skinId);
  void Set(int32_t skinIndex);
  // For authors: adds an empty default skin.
  void Reset();

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;
};

}  // namespace Morvik
