/*
 * Runs an in-game console over the log. Log lines arrive from RealtimeDebug as Message::Debug and
 * land in history_; a typed command is recorded in both historyCheats_ and history_, then sent to
 * the UI. EachFrame only watches the open key and measures the screen. Input and drawing happen in
 * Draw, which is attached to the Gui's passes while the console is open: it shows the history,
 * handles the input line and its keys, then renews the hints from what was typed.
 */
#include "core/console/RealtimeConsole.h"

#include <algorithm>

#include "core/console/History.h"
#include "core/console/RealtimeDebug.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "engine/device/Device.h"
#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/drawing/Gui.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "ui/pages/IUI.h"

namespace Morvik {

using engine::Client;
using engine::Gui;
using engine::Key;
using engine::Log;
using engine::Text;

void RealtimeConsole::WhenCreated() {
  const auto& device = Client::Current().Of<engine::Device>();
  // Leaves before the base call, so a release build neither registers the console nor captures the
  // log.
  if (!device.isDevelopmentBuild && !device.isEditor) return object->SetActive(false);
  StaticBehaviour::WhenCreated();

  // FindHints keeps this order, so Tab offers matching bare commands before the longer lines of
  // the hints.
  for (const auto& command : engine::EnumOf<Cheat>().InValueOrder())
    cheats_.push_back(Text::ToLower(command.name));
  for (const Hint& hint : hints) {
    for (const std::string& line : hint.list()) cheats_.push_back(Text::ToLower(line));
  }

  if (logFile.empty()) logFile = device.product + ".log";
  const std::string path = Client::Current().settings.dataFolder + "/" + logFile;
  if (debug) Log::Info(object->name + " fullPath: " + ExtensionMethods::Color(path, "green"));
  // Null when debug is off, and the log is then left alone. Otherwise this reference keeps the
  // capture alive, since the log's handler holds only a link to it.
  capture_ = RealtimeDebug::Create(this, debug);
  if (debug) Log::Info(object->name + ExtensionMethods::Color(" awake!", "green"));
}

void RealtimeConsole::EachFrame() {
  if (Client::Current().Of<engine::Input>().WasPressed(openButton)) Toggle();
  // Integer division throughout: a height of 1080 gives (270 - 48) / 14 + 1 = 16 lines. A very low
  // screen can give a negative count, which VisibleLines raises to 0.
  historyCount_ = (Client::Current().Of<engine::Screen>().height / 4 - 48) / 14 + 1;
}

void RealtimeConsole::Reaction(Message message, const Params& parameters) {
  if (message != Message::Debug || !showLogsInConsole) return;
  // Only the end is ever shown, and each line brings its call stack.
  constexpr ptrdiff_t kept = 500;
  // Trims in bulk: at 1000 entries the oldest go and 500 stay, so the vector isn't shifted for
  // each new line.
  if (std::ssize(history_) >= 2 * kept) history_.erase(history_.begin(), history_.end() - kept);
  // The values are picked by their type, not their position, from the list that
  // RealtimeDebug::Capture sends.
  history_.push_back(New<HistoryLog>(parameters.Get<std::string>(), parameters.Get<engine::Object>(),
                                     parameters.Get<std::vector<std::string>>()));
}

void RealtimeConsole::Toggle() {
  console_ = !console_;
  // Done on opening and on closing, so a half-typed command never carries over.
  Reset();
  // Or what is typed here would also steer the game.
  Client::Current().Of<engine::Input>().SetWantsText(console_);
  // A Gui to which nobody listens costs nothing.
  engine::Event<>& passes = Client::Current().Of<Gui>().passes;
  console_ ? passes.Add(this, &RealtimeConsole::Draw) : passes.Remove(this, &RealtimeConsole::Draw);
}

void RealtimeConsole::Reset() {
  currentCheat_.clear();
  // One past the newest command, so that the first Up lands on the newest.
  currentHistoryId_ = static_cast<int32_t>(historyCheats_.size());
  currentHintsClear_ = true;
}

// Commands

void RealtimeConsole::Run() {
  if (currentCheat_.empty()) return;
  const std::vector<std::string> tokens = Text::Split(currentCheat_, ' ');
  std::optional<float> number;
  // The number is the third word if there is one, else the second. "Resources gold 5" gives "gold"
  // and 5, "TimeScale 2" gives only 2, and "SetMap forest" gives only the text.
  if (tokens.size() > 1) number = Text::ParseFloat(tokens[tokens.size() > 2 ? 2 : 1]);
  const bool hasText = tokens.size() > 2 || (tokens.size() == 2 && !number);

  const auto* command = engine::EnumOf<Cheat>().Find(tokens[0], true);
  const Cheat cheat = command ? static_cast<Cheat>(command->value) : Cheat::None;
  // Unknown commands are recorded too, marked as not found, so they can be recalled and corrected.
  // A typed "None" counts as unknown.
  historyCheats_.push_back(New<HistoryCheat>(currentCheat_, cheat != Cheat::None));
  history_.push_back(historyCheats_.back());
  // Has to follow the push, since the recall position is taken from the size of historyCheats_.
  // The tokens are copies and outlast the cleared input line.
  Reset();
  if (cheat != Cheat::None) Dispatch(cheat, number.value_or(0), hasText ? tokens[1] : "");
}

void RealtimeConsole::Dispatch(Cheat cheat, float number, const std::string& text) {
  // Flipped before the message goes out, so a receiver that asks DebugOn() gets the new value.
  if (cheat == Cheat::Debug) debugColored = !debugColored;
  if (debug) {
    Log::Info(Text::Format("Use cheat [{0}]! Parameters [float:{1}; string:{2}]", cheat, number, text), this);
  }
  // An error of a receiver must not leave the console's window half drawn.
  if (UI()) Log::Guard(this, [&] { UI()->Reaction(Message::Cheat, {cheat, number, text}); });
}

// Keys

void RealtimeConsole::HandleKey(Key key) {
  // Any key but Tab makes the next FindHints start a new list. After Tab the input holds a whole
  // hint, and a new search would find only the lines that begin with it.
  currentHintsClear_ = key != Key::Tab;
  if (key == Key::Enter || key == Key::KeypadEnter) Run();
  if (key == Key::Up) Recall(-1);
  if (key == Key::Down) Recall(1);
  if (key == Key::Tab) NextHint();
}

void RealtimeConsole::Recall(int32_t step) {
  if (historyCheats_.empty()) return;
  const int32_t last = static_cast<int32_t>(historyCheats_.size()) - 1;
  currentHistoryId_ += step;
  // Both ends wrap around: with three commands, one step down from 2 gives 0, and one step up from
  // 0 gives 2.
  if (currentHistoryId_ > last) currentHistoryId_ = 0;
  if (currentHistoryId_ < 0) currentHistoryId_ = last;
  currentCheat_ = historyCheats_[currentHistoryId_]->message;
}

void RealtimeConsole::FindHints() {
  // Without a clear, old matches keep their places and new ones join at the end, so currentHintId_
  // stays valid.
  if (currentHintsClear_) {
    currentHints_.clear();
    currentHintId_ = -1;
  }
  // Every string starts with the empty one, so an empty input would otherwise offer the whole
  // list.
  if (currentCheat_.empty()) return;
  for (const std::string& line : cheats_) {
    // The stored lines are in small letters, so "res" finds "resources". The count check stops
    // repeated passes from adding a line twice.
    if (line.starts_with(currentCheat_) && !std::ranges::count(currentHints_, line))
      currentHints_.push_back(line);
  }
}

void RealtimeConsole::NextHint() {
  if (currentHints_.empty()) return;
  // From -1 the first Tab gives 0. With two hints the next gives 1, and the one after that returns
  // to 0.
  currentHintId_ = (currentHintId_ + 1) % static_cast<int32_t>(currentHints_.size());
  currentCheat_ = currentHints_[currentHintId_];
}

// Drawing

std::vector<std::string> RealtimeConsole::VisibleLines() const {
  // Raised to 0 before the cast, as a negative count would become a huge unsigned one.
  const auto count = static_cast<size_t>(std::max(historyCount_, 0));
  std::vector<std::string> lines;  // the newest first
  for (auto entry = history_.rbegin(); entry != history_.rend() && lines.size() < count; ++entry) {
    const std::vector<std::string> stack = (*entry)->Stack(5);
    // Built upside down: the stack goes in from its last line to its first, then the entry's own
    // line. The final reversal puts each entry above its stack.
    lines.insert(lines.end(), stack.rbegin(), stack.rend());
    lines.push_back((*entry)->HistoryString());
  }
  // A stack can overshoot the count. The cut takes the oldest lines, which may include the heading
  // of the last entry added.
  lines.resize(std::min(lines.size(), count));
  std::ranges::reverse(lines);
  return lines;
}

void RealtimeConsole::Draw() {
  // Draw is public, so it checks the state itself instead of relying on Toggle to detach it.
  if (!console_ || !IsOn()) return;
  Gui& gui = Client::Current().Of<Gui>();
  const auto& screen = Client::Current().Of<engine::Screen>();
  const auto width = static_cast<float>(screen.width), quarter = static_cast<float>(screen.height / 4);

  gui.BeginWindow(0, {5, 5, width - 10, quarter + 35}, "Realtime Console " + version);
  gui.Label({5, 0, width - 20, quarter}, ExtensionMethods::Color(Text::Join(VisibleLines(), "\n"), "white"),
            engine::TextAnchor::Bottom);
  DrawInput(gui, width, quarter);
  gui.EndWindow();

  // Comes after the input, so the hints match what this pass has typed, sent or completed.
  FindHints();
  if (!currentHints_.empty()) DrawHints(gui, static_cast<float>(screen.width / 8), quarter + 40);
}

void RealtimeConsole::DrawInput(Gui& gui, float width, float top) {
  const std::string before = currentCheat_;
  gui.TextField({5, top, width - 215, 30}, currentCheat_, "Cheat");
  // The key that opens the console also types a character, which is no part of a command.
  if (Client::Current().Of<engine::Input>().IsHeld(openButton)) currentCheat_ = before;
  // Run clears the line, so an Enter handled later in the same pass finds nothing to send again.
  if (gui.Button({width - 205, top, 95, 30}, "Send")) Run();
  if (gui.Button({width - 110, top, 95, 30}, "Close")) Toggle();
  gui.Focus("Cheat");
  // Drawing passes stay out, because HandleKey asks for a new hint list on whatever isn't Tab.
  if (gui.Event() != engine::GuiEvent::Draw) HandleKey(gui.EventKey());
}

void RealtimeConsole::DrawHints(Gui& gui, float width, float top) {
  std::vector<std::string> lines = currentHints_;
  // Only the copy is coloured; currentHints_ must stay plain, since NextHint puts its lines into
  // the input.
  if (currentHintId_ >= 0) lines[currentHintId_] = ExtensionMethods::Color(lines[currentHintId_], "yellow");
  // With the default sizes, three hints take 48 pixels and their window 73.
  const float height = hintHeight * static_cast<float>(lines.size());
  gui.BeginWindow(1, {15, top, width, hintHeightAdditional + height}, "HINTS");
  gui.Label({12, 18, width, height + 13}, Text::Join(lines, "\n"));
  gui.EndWindow();
}

void RealtimeConsole::Describe(engine::Type& type) {
  type.Field("debug", &RealtimeConsole::debug);
  type.Field("debugColored", &RealtimeConsole::debugColored);
  type.Field("hintHeight", &RealtimeConsole::hintHeight);
  type.Field("hintHeightAdditional", &RealtimeConsole::hintHeightAdditional);
  type.Field("version", &RealtimeConsole::version);
  type.Field("showLogsInConsole", &RealtimeConsole::showLogsInConsole);
  type.Field("logFile", &RealtimeConsole::logFile);
  type.Field("hints", &RealtimeConsole::hints);
  type.Field("openButton", &RealtimeConsole::openButton);
}

ENGINE_TYPE(RealtimeConsole)

}  // namespace Morvik
