/*
 * Loads window settings and a style list from content files and checks how duplicates and gaps are
 * resolved. For a repeated key the later entry wins, with its size and hint, so "hp" gives 20 and
 * "Life". A style name that is not listed falls back to "button".
 */
#include "core/editor/EditorWindowSettings.h"

#include <gmock/gmock.h>

#include "engine/content/Resources.h"
#include "tests/support/TestClient.h"

namespace Morvik {
namespace {

TEST(EditorWindowSettings, LaterEntriesCountAndUnknownStylesAreAButtons) {
  TestClient client({.files = {{"Units.json", R"({"class": "EditorWindowSettings", "type": "Units",
                                    "files": [["units.json"]], "settings": [["hp", 10], ["hp", 20, "Life"]]})"},
                               {"EditorWindowSettings/style.json", R"({"class": "EditorWindowStyle",
                                    "stylesList": [["head", {"name": "old"}], ["head", {"name": "new"}]]})"}}});
  auto* window = engine::Resources::Load<EditorWindowSettings>("Units");
  EXPECT_EQ(*window->Sizes().find("hp"), 20);
  EXPECT_EQ(window->FieldSettings().find("hp")->hint, "Life");
  EXPECT_EQ(window->GetStyle("head").name, "new");
  EXPECT_EQ(window->GetStyle("foot").name, "button");
}

}  // namespace
}  // namespace Morvik
