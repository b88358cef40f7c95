#pragma once

#include <string>
#include <vector>

#include "ui/windows/Window.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class IUIItem;
class ReferenceUnit;

// Announces a kind of unit that the player has made for the first time.
class WindowNewResearchDunmarrow : public Window {
 public:
  Ref<engine::TextGraphic> txtNewUnitName;
  Ref<engine::Image> imgNewUnitIcon;
  Ref<engine::Image> imgNexUnitHiddenIcon;  // its parent is hidden after the last kind
  Ref<engine::Transform> cntCharacterPlacer;
  std::string dataResourceCloseCounterId = "resources.shopCloseCount";
  std::vector<int32_t> freeLevels = {0, 1, 2, 3, 4, 6, 8, 10};  // closing these isn't counted

  static void Describe(engine::Type& type);

 protected:
  // Takes the kind.
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;

 private:
  void UpdateInfo(ReferenceUnit* unit);
  void UpdateCharacters(ReferenceUnit* unit);

  Ref<ReferenceUnit> newUnit_;
  std::vector<Ref<IUIItem>> charDescriptors_;
};

}  // namespace Morvik
