/*
 * Checks which debug lines reach the log and how they are written. The client serves a JSON asset
 * with filter words, ignored words and per-channel settings; Load switches logging on, fetches
 * that asset and empties the recorder. Each test then sends lines through the static methods and
 * compares the recorded text. The enabled switch and the loaded asset are separate, so the state
 * between the two is tested as well.
 */
#include "core/toolkit/UTDebug.h"

#include <gmock/gmock.h>

#include "tests/support/TestClient.h"

namespace Morvik {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

// The smallest view the logger accepts: its ID is matched against the filter words and printed
// after the text.
struct NamedView {
  std::string id;
  const std::string& ID() const { return id; }
};

class UTDebugTest : public testing::Test {
 protected:
  UTDebug* Load() {
    UTDebug::SetEnabledLog(true);
    UTDebug* asset = UTDebug::GetInstance();
    // Clearing comes after GetInstance, so nothing written while loading can disturb a test's
    // expectations.
    log.Clear();
    return asset;
  }

  TestClient client{{.files = {{"Prefabs/UI/UTDebug.json", R"({"class": "UTDebug", "enabled": true,
      "filter": ["", "shop"], "ignore": ["tick"], "items": [{"type": "Widget", "enabled": true, "color": "#ff0000"},
      {"type": "Sound"}]})"}}}};
  engine::LogRecorder log;
};

TEST_F(UTDebugTest, IsSilentUntilSwitchedOnAndPlainUntilLoaded) {
  UTDebug::Error(DebugType::Core, "off");
  UTDebug::SetEnabledLog(true);
  UTDebug::Log(DebugType::Core, "without a view");
  UTDebug::Warning(DebugType::Core, "hp {0}", 5);
  // The first line came before the switch and is lost. Without an asset the plain Log is dropped
  // too, while the warning survives as an ordinary log line with a prefix.
  EXPECT_THAT(log.Texts(), ElementsAre("Log: [UTDebug instance is NULL] hp 5"));
}

TEST_F(UTDebugTest, ChannelsAndWordsChooseTheLines) {
  Load();
  // A filter word may stand in the text or in the view's ID, but an ignored word beats it. The >>>
  // prefix passes both checks, yet cannot open a channel that is not enabled or not listed.
  const std::tuple<DebugType, const char*, const char*, bool> cases[] = {
      {DebugType::Widget, "menu", "a shop", true},      {DebugType::Widget, "shop", "a", true},
      {DebugType::Widget, "menu", "a", false},          {DebugType::Widget, "shop", "tick", false},
      {DebugType::Widget, "menu", ">>>tick", true},     {DebugType::Sound, "shop", ">>>", false},
      {DebugType::Model, "shop", "no such item", false}};
  for (auto [type, id, text, written] : cases) {
    log.Clear();
    NamedView view{id};
    UTDebug::Log(type, &view, text);
    // The bool compares as a number: true means exactly one line, false means none.
    EXPECT_EQ(log.Lines().size(), written) << id << " " << text;
  }
}

TEST_F(UTDebugTest, WritesInColours) {
  UTDebug* asset = Load();
  NamedView view{"menu"};
  // Without arguments the braces are left as they are, and the >>> mark is not printed.
  UTDebug::Warning(DebugType::Widget, &view, ">>>{x}");
  // Switching the asset off silences warnings but not errors, even on the Sound channel, which was
  // never enabled.
  asset->enabled = false;
  UTDebug::Warning(DebugType::Widget, "shop");
  UTDebug::Error(DebugType::Sound, "{0}", 1);
  EXPECT_THAT(log.Texts(),
              ElementsAre("Warning: <color=#007F7F>UTWidget: </color> <color=#FF0000>{x}</color> "
                          "<color=#C3C3C3>menu</color>",
                          "Error: <color=#007F7F>UTSound: </color><color=#909090>1</color>"));
}

TEST_F(UTDebugTest, ReportsFormatsThatItCannotFill) {
  Load();
  // Index 1 needs a second argument, so the format fails and is reported rather than thrown. The
  // next call fails on its eleven arguments.
  UTDebug::Warning(DebugType::Widget, "shop {1}", 1);
  UTDebug::Warning(DebugType::Widget, "shop", 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11);
  EXPECT_THAT(log.Texts(),
              ElementsAre(HasSubstr("UTDebug format exception"), "Error: Unsupported number of params: 11"));
}

TEST_F(UTDebugTest, FillsAnAssetWithoutChannels) {
  auto* asset = New<UTDebug>();
  UTDebug::FillInstance(asset);
  ASSERT_EQ(asset->items.size(), 19u);
  EXPECT_EQ(asset->items[2].color, engine::Color::Red());
}

}  // namespace
}  // namespace Morvik
