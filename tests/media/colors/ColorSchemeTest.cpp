/*
 * Checks how a colour id is resolved: case is ignored, a prefix before the dot names the group,
 * and an id without a prefix is looked up in the default group. One getter is made before any
 * scheme exists and kept to the end, so that it must find the scheme at the time it is asked.
 */
#include <gtest/gtest.h>

#include "core/messages/Message.h"
#include "engine/scene/SceneObject.h"
#include "media/colors/ColorGetter.h"
#include "media/colors/ColorSchemeSystem.h"

namespace Morvik {
namespace {

TEST(ColorScheme, ColoursAreFoundInAnyCaseAndGroupsByTheirPrefix) {
  engine::Client client;
  // With no scheme to ask, the getter answers with a white of zero alpha.
  Ref<ColorGetter> early = New<ColorGetter>("Rarity", "Epic");
  EXPECT_EQ(early->Color(), engine::Color(1, 1, 1, 0));

  auto* scheme = engine::SceneObject::Create("Colours")->Add<ColorSchemeSystem>();
  scheme->colorGroups = {New<ColorSchemeGroup>("rarity")};
  scheme->colorGroups[0]->colors = {New<ColorSchemeItem>("epic", engine::Color::Magenta()),
                                    New<ColorSchemeItem>("positive", engine::Color::Yellow())};
  const engine::Color none = engine::Color::Black();
  // Magenta "epic" exists in the rarity group alone, so the bare id ends in the fallback colour.
  for (auto [id, color] : {std::pair{"POSITIVE", engine::Color::Green()},
                           {"default.Positive", engine::Color::Green()},
                           {"rarity.positive", engine::Color::Yellow()},
                           {"epic", none},
                           {"", none}}) {
    EXPECT_EQ(scheme->GetColor(id, none), color) << id;
  }
  EXPECT_EQ(early->Color(), engine::Color::Magenta());
  // The getter keeps its group "Rarity" when the id changes: yellow comes from there, while the
  // default group would give green.
  early->SetColorId("positive");
  EXPECT_EQ(early->Color(), engine::Color::Yellow());
  EXPECT_EQ(scheme->GetGroup("RARITY"), scheme->colorGroups[0]);
  EXPECT_EQ(scheme->GetGroup("other")->id, "default");

  EXPECT_EQ(scheme->Scheme(), -1);
  scheme->Reaction(Message::ColorSchemeChange, {int64_t{3}});
  EXPECT_EQ(scheme->Scheme(), 3);
}

}  // namespace
}  // namespace Morvik
