#pragma once

#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/debug/Printable.h"
#include "core/toolkit/DebugType.h"
#include "engine/content/Asset.h"
#include "engine/maths/Color.h"
#include "engine/objects/Log.h"
#include "engine/objects/Map.h"

namespace Morvik {

// A view of the toolkit, as its log knows it.
template <class View>
concept IdentifiedView = requires(View* view) {
  std::string(view->ID());
};

// The log of the view toolkit, and the asset with its settings. It is silent until a development tool
// switches it on and loads the asset.
//
//   UTDebug::Warning(DebugType::Widget, this, "No widget {0}", name);
class UTDebug : public engine::Asset {
 public:
  struct Item {
    DebugType type = DebugType::Core;
    bool enabled = false;
    engine::Color color{0.565f, 0.565f, 0.565f, 1};

    static void Describe(engine::Type& type);
  };

  bool enabled = false;
  std::string force = ">>>";  // in a line or its view's ID, it beats `filter` and `ignore`; it isn't written
  std::vector<std::string> filter = {"", ""};  // with any word here, a line or its view's ID must have one
  std::vector<std::string> ignore = {"", ""};  // and it must have none of these
  engine::Color mainColor{0, 0.5f, 0.5f, 1};
  engine::Color contextColor{0.765f, 0.765f, 0.765f, 1};
  // Whatever the switches, channels and words say.
  bool alwaysShowWarnings = false;
  bool alwaysShowErrors = true;
  std::vector<Item> items;  // the channels

  static bool EnabledLog();
  static void SetEnabledLog(bool enabled);
  // Loads the asset whose path stands in the preference "UTDebugPath", and uses it from now on.
  static UTDebug* GetInstance();
  // Gives an asset without items one for each channel, switched off.
  static void FillInstance(UTDebug* asset);

  template <IdentifiedView View, class... P>
  static void Log(DebugType type, View* view, std::string_view format, const P&... msgs) {
    if (EnabledLog()) Write(engine::LogLevel::Log, type, IDOf(view), format, {Printable(msgs)...});
  }
  template <IdentifiedView View, class... P>
  static void Warning(DebugType type, View* view, std::string_view format, const P&... msgs) {
    if (EnabledLog()) Write(engine::LogLevel::Warning, type, IDOf(view), format, {Printable(msgs)...});
  }
  template <IdentifiedView View, class... P>
  static void Error(DebugType type, View* view, std::string_view format, const P&... msgs) {
    if (EnabledLog()) Write(engine::LogLevel::Error, type, IDOf(view), format, {Printable(msgs)...});
  }
  // Without a view, only warnings and errors are ever written.
  template <class... P>
  static void Log(DebugType, std::string_view, const P&...) {}
  template <class... P>
  static void Warning(DebugType type, std::string_view format, const P&... msgs) {
    if (EnabledLog()) Write(engine::LogLevel::Warning, type, std::nullopt, format, {Printable(msgs)...});
  }
  template <class... P>
  static void Error(DebugType type, std::string_view format, const P&... msgs) {
    if (EnabledLog()) Write(engine::LogLevel::Error, type, std::nullopt, format, {Printable(msgs)...});
  }

  static void Describe(engine::Type& type);

 private:
  using Arguments = std::initializer_list<engine::TextArgument>;
  using ViewID = std::optional<std::string>;

  template <class View>
  static ViewID IDOf(View* view) {
    return view ? ViewID(view->ID()) : std::nullopt;
  }
  static void Write(engine::LogLevel level, DebugType type, const ViewID& view, std::string_view format,
                    Arguments msgs);
  static std::string GetStringFormat(std::string_view format, Arguments msgs);
  void Output(engine::LogLevel level, DebugType type, const ViewID& view, std::string_view format,
              Arguments msgs) const;
  bool PassesWords(const std::string& text, const ViewID& view) const;

  engine::Map<DebugType, Item> itemsDict_;
};

}  // namespace Morvik
