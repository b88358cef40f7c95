/*
 * Filters, formats and colors the lines of the toolkit's log. The templates in the header check
 * the switch and pass their arguments to Write, which hands them to the loaded asset's Output or,
 * without an asset, straight to the engine's log. Output tests the channel, formats the text,
 * tests the words and then adds the colors. The switch and the asset are separate: SetEnabledLog
 * loads nothing, and GetInstance has to be called before any setting of the asset counts.
 */
#include "core/toolkit/UTDebug.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/toolkit/UTCommon.h"
#include "core/toolkit/UTToolBox.h"
#include "engine/content/Resources.h"
#include "engine/files/Preferences.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"

namespace Morvik {

using engine::LogLevel;
using engine::Text;

namespace {

struct ToolkitLog {
  bool enabled = false;
  Ref<UTDebug> instance;
};

// The state is reached through the current client, so these functions keep no statics of their
// own.
ToolkitLog& TheLog() { return engine::Client::Current().Of<ToolkitLog>(); }

}  // namespace

bool UTDebug::EnabledLog() { return TheLog().enabled; }
void UTDebug::SetEnabledLog(bool enabled) { TheLog().enabled = enabled; }

// A failed load also replaces the asset used so far with none, so the error below goes through the
// fallback in Write, and only if the log is switched on.
UTDebug* UTDebug::GetInstance() {
  const std::string path =
      engine::Client::Current().Of<engine::Preferences>().GetText("UTDebugPath", "Prefabs/UI/UTDebug");
  UTDebug* asset = engine::Resources::Load<UTDebug>(path);
  TheLog().instance = asset;
  if (!asset) {
    Error(DebugType::Core, "You need to setup UTDebug.asset");
    return nullptr;
  }
  engine::Log::Info(ExtensionMethods::FormatString("UTDebug instance loaded at path: " + path, "color:teal"));
  // The items must be filled in before they are copied into the dictionary. Output reads only the
  // dictionary, so a later change to `items` has no effect until the next GetInstance.
  FillInstance(asset);
  for (const Item& item : asset->items) asset->itemsDict_.set(item.type, item);
  return asset;
}

void UTDebug::FillInstance(UTDebug* asset) {
  if (!asset->items.empty()) return;
  for (DebugType type : UTToolBox::ListFromEnum<DebugType>()) {
    Item item{type};
    if (const engine::Color* color = UTCommon::DebugColors.find(type)) item.color = *color;
    asset->items.push_back(item);
  }
}

void UTDebug::Write(LogLevel level, DebugType type, const ViewID& view, std::string_view format,
                    Arguments msgs) {
  if (UTDebug* asset = TheLog().instance) return asset->Output(level, type, view, format, msgs);
  // Without an asset there are no channels or words to test, and warnings and errors come out as
  // plain information too.
  engine::Log::Info("[UTDebug instance is NULL] " + Text::Format(format, std::span(msgs)));
}

std::string UTDebug::GetStringFormat(std::string_view format, Arguments msgs) {
  // Without arguments the format isn't parsed, so braces in it stay as they are. The failure
  // report below relies on this: it comes back here without arguments and can't fail again.
  if (msgs.size() == 0) return std::string(format);
  if (msgs.size() > 10) {
    engine::Log::Error(Text::Format("Unsupported number of params: {0}", msgs.size()));
    return {};
  }
  if (std::optional<std::string> text = Text::TryFormat(format, msgs)) return *text;
  constexpr const char* failure = "UTDebug format exception";
  Error(DebugType::Core, failure);
  return failure;
}

// Empty words match nothing, so the default lists let every line pass. With the filter {"Page",
// ""} and the ignore list {"Tick", ""}, "Page open" passes and "Page Tick" doesn't, but ">>>Page
// Tick" does under the default `force`.
bool UTDebug::PassesWords(const std::string& text, const ViewID& view) const {
  auto has = [&](const std::string& word) {
    return !word.empty() && (Text::Contains(text, word) || (view && Text::Contains(*view, word)));
  };
  if (has(force)) return true;
  const bool isWanted = std::ranges::all_of(filter, &std::string::empty) || std::ranges::any_of(filter, has);
  return isWanted && std::ranges::none_of(ignore, has);
}

void UTDebug::Output(LogLevel level, DebugType type, const ViewID& view, std::string_view format,
                     Arguments msgs) const {
  const bool always =
      (level == LogLevel::Error && alwaysShowErrors) || (level == LogLevel::Warning && alwaysShowWarnings);
  const Item* found = itemsDict_.find(type);
  // A channel missing from the dictionary counts as switched off, so only the lines that are
  // always shown get through on it.
  const Item item = found ? *found : Item{type};
  // This test needs no text, so lines of silent channels are dropped before the cost of
  // formatting.
  if (!always && !(enabled && item.enabled)) return;
  const std::string text = GetStringFormat(format, msgs);
  if (!always && !PassesWords(text, view)) return;

  // The marker goes before the tags come: ">>>" would take their ends with it.
  auto colored = [&](const std::string& part, const engine::Color& color) {
    return ExtensionMethods::Color(force.empty() ? part : Text::Replace(part, force, ""), color);
  };
  std::string line = colored("UT" + engine::ToText(type) + ": ", mainColor);
  line +=
      view ? " " + colored(text, item.color) + " " + colored(*view, contextColor) : colored(text, item.color);
  engine::Log::Write(level, std::move(line));
}

void UTDebug::Item::Describe(engine::Type& type) {
  type.Field("type", &Item::type);
  type.Field("enabled", &Item::enabled);
  type.Field("color", &Item::color);
}

// The dictionary isn't described, as GetInstance builds it from the items.
void UTDebug::Describe(engine::Type& type) {
  type.Field("enabled", &UTDebug::enabled);
  type.Field("force", &UTDebug::force);
  type.Field("filter", &UTDebug::filter);
  type.Field("ignore", &UTDebug::ignore);
  type.Field("mainColor", &UTDebug::mainColor);
  type.Field("contextColor", &UTDebug::contextColor);
  type.Field("alwaysShowWarnings", &UTDebug::alwaysShowWarnings);
  type.Field("alwaysShowErrors", &UTDebug::alwaysShowErrors);
  type.Field("items", &UTDebug::items);
}

ENGINE_TYPE(UTDebug)

}  // namespace Morvik
