/*
 * Fills a row from a map entity and writes the player's switch back to that entity. Initialize
 * sets picture, title and toggle; from then on OnToggle passes each change straight to the map.
 */
#include "screens/menus/ItemMap.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "data/levels/IMapEntity.h"
#include "economy/ranks/IRank.h"
#include "economy/ranks/IRankSystem.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Toggle.h"

namespace Morvik {

void ItemMap::Initialize(const Params& parameters) {
  map_ = parameters.Get<IMapEntity>();
  if (!map_) return;
  if (image) image->SetSprite(map_->IconSprite());
  if (title) title->SetText(Title());
  if (!toggle) return;
  // The handler is off while the value is set, so the map's own state does not come back as a
  // change. Removing it first also keeps a second Initialize from adding it twice.
  toggle->changed.Remove(this, &ItemMap::OnToggle);
  toggle->SetValue(map_->IsAvailable());
  toggle->changed.Add(this, &ItemMap::OnToggle);
}

int32_t ItemMap::ID() { return map_ ? map_->ID() : -1; }

std::string ItemMap::Title() const {
  // Only the label is put in capitals: "Location" with "Harbour" gives "LOCATION: Harbour".
  const auto line = [](const char* label, const std::string& value) {
    return engine::Text::Format("{0}: {1}", engine::Text::ToUpper(ExtensionMethods::Translate(label)),
                                ExtensionMethods::Translate(value));
  };
  const std::string place =
      line("label_CodeName", map_->Name()) + "\n" + line("label_Location", map_->Location());
  IRankSystem* ranks = OptionalServices::RankSystem();
  // The third line appears only when there is a rank system with a current rank.
  return ranks && ranks->Current() ? place + "\n" + line("label_Rank", ranks->Current()->Name()) : place;
}

void ItemMap::OnToggle(bool isOn) {
  if (map_) map_->SetIsAvailable(isOn);
}

void ItemMap::Describe(engine::Type& type) {
  type.Field("image", &ItemMap::image);
  type.Field("toggle", &ItemMap::toggle);
  type.Field("title", &ItemMap::title);
}
ENGINE_TYPE(ItemMap)

}  // namespace Morvik
