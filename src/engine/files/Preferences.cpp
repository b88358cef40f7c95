/*
 * Keeps whole numbers, real numbers and texts by key, and writes all of them to a text file
 * whenever one changes. Each entry is a line with its kind, its quoted key and its value, and a
 * closing line shows that nothing was cut off. Files are read and saved through a Journal, which
 * holds the second copy. With an empty path the entries live in memory alone.
 */
#include "engine/files/Preferences.h"

#include <filesystem>
#include <limits>
#include <optional>
#include <utility>

#include "engine/device/Mishaps.h"
#include "engine/files/FileSystem.h"
#include "engine/files/Journal.h"
#include "engine/objects/Text.h"
#include "engine/scene/Client.h"

namespace engine {

namespace {

constexpr std::string_view lastLine = "end";

std::string FileOf(const ClientSettings& settings) {
  return settings.dataFolder.empty() ? std::string() : settings.dataFolder + "/preferences.txt";
}

std::string NameIn(const std::string& path) { return std::filesystem::path(path).filename(); }

// Line breaks are escaped because ReadLines splits the file at them before it looks at any quotes.
std::string Quote(std::string_view text) {
  std::string result = "\"";
  for (const char c : text) {
    if (c == '\n') {
      result += "\\n";
    } else if (c == '\r') {
      result += "\\r";
    } else {
      if (c == '"' || c == '\\') result += '\\';
      result += c;
    }
  }
  return result += '"';
}

// Takes a quoted text from the front of the line.
std::optional<std::string> Unquote(std::string_view& line) {
  if (!line.starts_with('"')) return {};
  std::string result;
  for (size_t i = 1; i < line.size(); ++i) {
    if (line[i] == '"') {
      line.remove_prefix(i + 1);
      return result;
    }
    if (line[i] != '\\') {
      result += line[i];
    } else if (++i < line.size()) {
      // Behind a backslash, n and r become line breaks and any other character stands for itself.
      // A backslash at the end of the line leaves the text unclosed, so none is returned.
      result += line[i] == 'n' ? '\n' : line[i] == 'r' ? '\r' : line[i];
    }
  }
  return {};
}

std::optional<float> ReadFloat(std::string_view text) {
  constexpr float infinity = std::numeric_limits<float>::infinity();
  // Save writes these three as ToText spells them, so they are compared with the same spelling
  // before the parser sees them.
  for (const float word : {infinity, -infinity, std::numeric_limits<float>::quiet_NaN()}) {
    if (text == ToText(word)) return word;
  }
  return Text::ParseFloat(text);
}

}  // namespace

Preferences::Preferences() : Preferences(FileOf(Client::Current().settings)) {}

Preferences::Preferences(std::string path) : path_(std::move(path)) {
  if (path_.empty()) return;
  // A bare file name has no parent folder, and the journal would then look for its files in the
  // root folder. The journal of preferences.txt is preferences.journal.
  const std::filesystem::path file = std::filesystem::absolute(path_);
  journal_ = std::make_shared<Journal>(file.parent_path(), file.stem().string() + ".journal");
  Load();
}

void Preferences::Set(std::string_view key, Value value) {
  const Value* old = values_.find(key);
  // A value of another kind counts as changed, even 1 against 1.0.
  if (!old || *old != value) {
    values_.set(key, std::move(value));
    changed_ = true;
  }
  // After a failed save changed_ is still set, so setting even an equal value tries again.
  if (changed_ && !path_.empty()) Save();
}

void Preferences::Load() {
  std::string content;
  // Where the journal has a copy, this gives the content last saved. Damage can therefore show
  // below only when it has none.
  const FileResult read = journal_->Read(NameIn(path_), content);
  if (read.IsMissing()) return;
  std::string damage = read.Message();
  if (read) {
    const int line = ReadLines(content);
    if (line == 0 && !journal_->Has(NameIn(path_))) Save();  // for the second copy
    if (line == 0) return;
    damage = Text::Format("{0}, line {1}: damaged", path_, line);
  }

  Mishaps::Report(Mishap::SettingsLost);
  std::string newPath;
  const FileResult moved = FileSystem::SetAside(path_, newPath);
  if (!moved) {
    Log::Fault(Text::Format(
        "{0}. It can't be moved out of the way either ({1}), so changed preferences will be lost", damage,
        moved.Message()));
    // Without a path Set no longer saves, so the old file isn't overwritten. The entries that were
    // read stay in use until the client ends.
    path_.clear();
    return;
  }
  Log::Fault(
      Text::Format("{0}. Preferences go on with the {1} entries that were whole; the old file is now {2}",
                   damage, values_.size(), newPath));
  if (!values_.empty()) Save();
}

int Preferences::ReadLines(std::string_view content) {
  int firstDamaged = 0;
  for (int number = 1;; ++number) {
    const size_t end = content.find('\n');
    const std::string_view line = content.substr(0, end);
    // Checked before the break, so a last line that lost only its break still counts, and whatever
    // follows it is ignored. Three whole entries without it give 4, the number of the empty rest.
    if (line == lastLine) return firstDamaged;
    // A line without its break may have lost the end of its value.
    const bool isCut = end == std::string_view::npos;
    // ReadEntry stands before the test of firstDamaged so that it also runs for the lines behind a
    // damaged one; their entries are kept.
    if ((isCut || !ReadEntry(line)) && firstDamaged == 0) firstDamaged = number;
    if (isCut) return firstDamaged;
    content.remove_prefix(end + 1);
  }
}

// From int "volume" 7 the kind is cut at the first blank, Unquote takes the key, which may have
// blanks of its own, and 7 is left. An entry is set only when its value could be read.
bool Preferences::ReadEntry(std::string_view line) {
  const size_t blank = line.find(' ');
  if (blank == std::string_view::npos) return false;
  const std::string_view kind = line.substr(0, blank);
  line.remove_prefix(blank + 1);
  const std::optional<std::string> key = Unquote(line);
  if (!key || !line.starts_with(' ')) return false;
  line.remove_prefix(1);

  if (kind == "int") {
    const std::optional<int32_t> value = Text::ParseInt32(line);
    if (value) values_.set(*key, *value);
    return value.has_value();
  }
  if (kind == "float") {
    const std::optional<float> value = ReadFloat(line);
    if (value) values_.set(*key, *value);
    return value.has_value();
  }
  const std::optional<std::string> value = Unquote(line);
  // An unknown kind ends here too, as does anything left behind the closing quote.
  if (kind != "text" || !value || !line.empty()) return false;
  values_.set(*key, *value);
  return true;
}

// Needs a path, since there is no journal without one; its callers see to that.
void Preferences::Save() {
  std::string content;
  for (const auto& [key, value] : values_) {
    if (const int32_t* whole = std::get_if<int32_t>(&value)) {
      content += "int " + Quote(key) + ' ' + ToText(*whole);
    } else if (const float* real = std::get_if<float>(&value)) {
      content += "float " + Quote(key) + ' ' + ToText(*real);
    } else {
      content += "text " + Quote(key) + ' ' + Quote(std::get<std::string>(value));
    }
    content += '\n';
  }
  const FileResult written = journal_->Save({{NameIn(path_), content.append(lastLine).append("\n")}});
  // A failure leaves the mark for the next Set, while the values in memory stay as they are.
  changed_ = !written;
  if (written) return;
  Log::Fault("Preferences are not saved: " + written.Message());
  Mishaps::Report(Mishap::NotSaved);
}

}  // namespace engine
