#pragma once

#include "core/services/StaticBehaviour.h"
#include "engine/objects/Map.h"
#include "media/colors/ColorSchemeGroup.h"
#include "media/colors/IColorScheme.h"

namespace Morvik {

// The named colours of a game. ColorSchemeChange [int64_t] sets its scheme.
class ColorSchemeSystem : public StaticBehaviour, public virtual IColorScheme {
 public:
  std::vector<Ref<ColorSchemeGroup>> colorGroups;
  std::string defaultGroupName = "default";
  std::vector<Ref<ColorSchemeItem>> colors = ColorSchemeItem::BuiltIn();  // those of the default group

  Morvik::StaticType StaticType() override { return StaticType::ColorSchemeSystem; }
  void Reaction(Message message, const Params& parameters) override;

  engine::Color GetColor(const std::string& id, const engine::Color& defaultColor) override;
  engine::Color Positive() override { return GetColor("Positive", engine::Color::White()); }
  engine::Color Negative() override { return GetColor("Negative", engine::Color::White()); }
  engine::Color Neutral() override { return GetColor("Neutral", engine::Color::White()); }
  int64_t Scheme() override { return scheme_; }
  void SetScheme(int64_t scheme) override { scheme_ = scheme; }

  // By key in small letters, as they stood at the first lookup.
  const engine::Map<std::string, Ref<ColorSchemeItem>>& Items();
  // The default group for an unknown id.
  ColorSchemeGroup* GetGroup(const std::string& id);
  // The built-in colours, and then `colors`.
  ColorSchemeGroup* DefaultGroup();
  // That of the default group first.
  std::vector<std::string> ColorGroupsIds() const;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  std::optional<engine::Map<std::string, Ref<ColorSchemeItem>>> itemsDict_;
  Ref<ColorSchemeGroup> defaultGroup_;
  int64_t scheme_ = -1;
};

}  // namespace Morvik
