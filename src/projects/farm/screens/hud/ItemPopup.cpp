/*
 * Fills a toast with a picture and a text according to its PopupType, which comes first in the
 * parameters with whatever that type needs after it. Most texts come from a translation key built
 * from the type's name, and Show puts both parts on screen. A new type needs a case here and a
 * matching translation.
 */
#include "projects/farm/screens/hud/ItemPopup.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/farm/data/PopupType.h"
#include "projects/farm/data/plants/DataPlant.h"
#include "projects/farm/data/plots/DataSlotFarm.h"
#include "projects/farm/data/season/DataFarm.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik {

namespace {

const std::string elements = "UI/Icons/Elements/";

bool CanOpenBoxes() { return ExtensionsBase::GetDatas<DataFarm>(ReferenceType::Farm)->AllSlotsOpened(); }

}  // namespace

void ItemPopup::Initialize(const Params& parameters) {
  const auto type = parameters.Get<PopupType>();
  engine::Log::Info(engine::Text::Format("Init {0}", type), this);
  // Gold, for example, gives popup_gold.
  const std::string key = "popup_" + engine::Text::ToLower(engine::ToText(type));
  // Puts one argument into the translated text, for the types whose message names an amount.
  const auto say = [&](const std::string& argument) {
    return engine::Text::Format(ExtensionMethods::Translate(key), argument);
  };
  const auto amount = parameters.Get<double>();

  switch (type) {
    case PopupType::Profits:
    case PopupType::Interval:
      // Needs a slot that has a plant, whose icon is shown.
      return Show(parameters.Get<DataSlotFarm>()->DataPlant()->Reference()->Icon(),
                  ExtensionMethods::Translate(key));
    case PopupType::Purchase: {
      // Purchase is the only type that replaces the background.
      bgr->SetOverrideSprite(ResourcesLoader()->Load<engine::Sprite>(elements + "button_square_blue"));
      const auto resource = parameters.Get<std::string>();
      // Keeps what follows the first dot: a.b gives b. Without a dot, find returns npos, and
      // adding 1 wraps to 0, so the whole id is used.
      const std::string name = resource.substr(resource.find('.') + 1);
      return Show(elements + "image_hand_thumbs_small", ExtensionMethods::Translate(key + "_" + name));
    }
    case PopupType::Box: {
      // Several boxes share one text. For a single box it depends on whether all slots of the farm
      // are opened, which is asked only then.
      const char* boxKey = amount > 1 ? "popup_boxes" : CanOpenBoxes() ? "popup_box" : "popup_box_later";
      return Show("UI/Icons/Shop/image_box_1",
                  engine::Text::Format(ExtensionMethods::Translate(boxKey), engine::ToText(amount)));
    }
    case PopupType::Gold:
    case PopupType::Gems:
    case PopupType::Seeds:
      // The type's name also picks the picture, so Gems needs one called icon_gems in that folder.
      return Show(elements + "icon_" + engine::Text::ToLower(engine::ToText(type)),
                  say(ExtensionMethods::ToFormatNumberFarm(amount, 3)));
    case PopupType::TimeWarp:
      return Show(elements + "icon_time_part", ExtensionMethods::Translate(key));
    case PopupType::Permanent:
      // The factor is fixed text here and is not read from the reward.
      return Show(elements + "icon_crown", say("3X"));
    case PopupType::Plants:
      return Show(parameters.Get<std::string>(), ExtensionMethods::Translate(key));
    case PopupType::Sunny:
      return Show("UI/Icons/Bonuses/Sun", ExtensionMethods::Translate(key));
    // Leaves the picture and the text as they were.
    case PopupType::None:
      break;
  }
}

// Both icon and text must be set, as they are used here without a check.
void ItemPopup::Show(const std::string& sprite, const std::string& message) {
  icon->SetOverrideSprite(ResourcesLoader()->Load<engine::Sprite>(sprite));
  text->SetText(message);
}

void ItemPopup::Describe(engine::Type& type) {
  type.Field("bgr", &ItemPopup::bgr);
  type.Field("icon", &ItemPopup::icon);
  type.Field("text", &ItemPopup::text);
  type.Field("view", &ItemPopup::view);
}
ENGINE_TYPE(ItemPopup)

}  // namespace Morvik
