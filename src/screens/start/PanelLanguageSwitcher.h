#pragma once

#include <cstdint>
#include <vector>

#include "core/services/BehaviourBase.h"

namespace engine {
class Button;
class Rectangle;
class Transform;
}  // namespace engine

namespace Morvik {

class DragSnapper;
class ItemLanguage;
enum class DeviceLanguage : int32_t;

// A carousel of the languages on offer; the language changes as it turns. With two of them its snapper needs
// an `elementSize` of 1 and `useUnknownLogic` off.
class PanelLanguageSwitcher : public BehaviourBase {
 public:
  Ref<engine::Button> buttonPreLanguage;
  Ref<engine::Button> buttonNextLanguage;
  Ref<engine::Transform> languageItemsRoot;
  Ref<engine::Rectangle> langViewPort;  // gives each entry its size
  Ref<DragSnapper> snaperLanguage;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenEnabled() override;

 private:
  void Build();
  void Turn(int32_t steps);
  void Apply(int32_t index);
  Routine Snap(int32_t index);

  std::vector<Ref<ItemLanguage>> languages_;
  std::vector<DeviceLanguage> langDictionary_;  // by the place of their entries
  int32_t curLangIndex_ = 0;
  Routine snap_;
};

}  // namespace Morvik
