#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/console/Hint.h"
#include "core/console/IConsole.h"
#include "core/services/StaticBehaviour.h"
#include "engine/device/Key.h"

namespace engine {
class Gui;
}

namespace Morvik {

class History;
class RealtimeDebug;

// The console of development builds. It shows the end of the log, and sends each command "name [text]
// [number]" to everybody as Message::Cheat. In a release build it switches its object off.
class RealtimeConsole : public StaticBehaviour, public virtual IConsole {
 public:
  bool debug = true;  // captures the log, and writes lines of its own
  bool debugColored = true;
  float hintHeight = 16;  // in pixels: of one hint, and of the rest of their window
  float hintHeightAdditional = 25;
  std::string version = "0.1";
  bool showLogsInConsole = true;
  std::string logFile;  // only named in the log; empty: the one that the client writes
  std::vector<Hint> hints;
  engine::Key openButton = engine::Key::BackQuote;

  Morvik::StaticType StaticType() override { return StaticType::Console; }
  void Reaction(Message message, const Params& parameters) override;
  bool DebugOn() override { return debugColored; }

  // What is seen.
  bool IsShown() const { return console_; }
  const std::string& CurrentCheat() const { return currentCheat_; }
  const std::vector<std::string>& CurrentHints() const { return currentHints_; }
  // The last lines of the history, as many as the screen has room for.
  std::vector<std::string> VisibleLines() const;

  // One pass of the engine's Gui.
  void Draw();

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void EachFrame() override;

 private:
  void Toggle();
  void Reset();
  void Run();
  void Dispatch(Cheat cheat, float number, const std::string& text);

  void DrawInput(engine::Gui& gui, float width, float top);
  void DrawHints(engine::Gui& gui, float width, float top);
  void HandleKey(engine::Key key);
  void Recall(int32_t step);
  void FindHints();
  void NextHint();

  Ref<RealtimeDebug> capture_;
  bool console_ = false;
  int32_t historyCount_ = 20;
  std::vector<Ref<History>> history_;
  std::vector<Ref<History>> historyCheats_;  // the commands among them
  std::vector<std::string> cheats_;          // in small letters: the commands by value, then the hints
  std::string currentCheat_;                 // the input line
  int32_t currentHistoryId_ = 0;             // of the recalled command
  std::vector<std::string> currentHints_;
  int32_t currentHintId_ = 0;      // -1 for none
  bool currentHintsClear_ = true;  // off while Tab goes through them, since it changes the input
};

}  // namespace Morvik
