#pragma once

#include <string>

#include "core/messages/Message.h"
#include "projects/skelvane/screens/characters/DescriptionRequest.h"
#include "projects/skelvane/screens/frame/ReusedItems.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UTView.h"
#include "ui/windows/Window.h"

namespace engine {
class Image;
class Rectangle;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataUnitSkelvane;
class ItemParameterViewSkelvane;
class ReferenceUnitGradeSkelvane;

// Base of the two windows about a character's upgrade: his portrait, his stats, and the pop-up that explains
// a stat.
class WindowUnitGrowthBase : public Window {
 public:
  Ref<engine::Image> photo;
  Ref<engine::Rectangle> charactersPlace;  // the parent of the stats
  Ref<engine::Rectangle> descriptor;
  Ref<engine::TextGraphic> descriptorText;
  Ref<UTView> view;

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void AfterShow(const Params& parameters) override;
  // Shows his portrait, and the stats of the first grade beside those of the second.
  void ShowCharacter(ReferenceUnitGradeSkelvane* before, ReferenceUnitGradeSkelvane* after);
  // Tells analytics why this character's upgrade has ended.
  static void ReportFinish(DataUnitSkelvane* unit, const std::string& reason);
  std::string NameKey();

  Link<DataUnitSkelvane> unit_;

 private:
  Routine ShowDescription(DescriptionRequest request);
  void PlaceDescriptor(const DescriptionRequest& request);

  ReusedItems<ItemParameterViewSkelvane> charactersList_{UIItemType::ItemParameterView};
  Routine showDescriptorPlay_;
};

}  // namespace Morvik
