// Whether a player can meet each window of each game. What content opens is read from its templates, what
// code opens from its source.

#include <gmock/gmock.h>

#include <filesystem>
#include <map>
#include <optional>
#include <set>

#include "engine/content/Project.h"
#include "engine/files/FileSystem.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "tests/support/TestClient.h"
#include "ui/pages/UIParts.h"
#include "ui/windows/Window.h"

namespace Morvik {
namespace {

using engine::Type;

// One file of src/, as far as it tells of windows.
struct Source {
  std::string folder;             // that of the game, "projects/farm/"; or empty
  std::set<std::string> classes;  // with an ENGINE_TYPE
  std::set<std::string> pages;    // which it names, other than to compare them
  bool opensItself = false;       // a window that needs only a message
};

// Takes the text on both sides of a page's name. Spaces and opening brackets before it are
// skipped, so "page == (Page::Shop" is a comparison, and so are "case Page::Shop" and "Page::Shop
// != page".
bool IsComparison(std::string_view before, std::string_view after) {
  before = before.substr(0, before.find_last_not_of(" (") + 1);
  // The minimum keeps substr within the text if only spaces follow or nothing at all.
  after = after.substr(std::min(after.find_first_not_of(' '), after.size()));
  return before.ends_with("==") || before.ends_with("!=") || before.ends_with("case") ||
         after.starts_with("==") || after.starts_with("!=");
}

// Reads letters, digits and underscores from `at` on; the result is empty if none stands there.
std::string WordAt(std::string_view text, size_t at) {
  size_t end = at;
  while (end < text.size() && (std::isalnum(text[end]) || text[end] == '_')) end++;
  return std::string(text.substr(at, end - at));
}

Source ReadSource(const std::filesystem::path& file) {
  std::string content;
  engine::FileSystem::Read(file, content);
  const std::string_view text = content;
  Source source;
  const std::vector<std::string> path = engine::Text::Split(file.string(), '/');
  // The paths begin with src, so path[1] is the first folder below it.
  if (path[1] == "projects") {
    // A file src/projects/farm/ui/Shop.cpp belongs to "projects/farm/". Below minor the game is
    // one folder deeper, unless the file lies directly in minor.
    const size_t length = path[2] == "minor" && path.size() > 4 ? 4 : 3;
    for (size_t i = 1; i < length; i++) source.folder += path[i] + "/";
  }
  constexpr std::string_view page = "Page::", type = "ENGINE_TYPE(";
  for (size_t at = 0; (at = text.find(page, at)) != text.npos;) {
    const std::string_view before = text.substr(0, at);
    // Moves `at` behind the prefix as well, so that the next search goes on from there.
    const std::string name = WordAt(text, at += page.size());
    if (!IsComparison(before, text.substr(at + name.size()))) source.pages.insert(name);
  }
  for (size_t at = 0; (at = text.find(type, at)) != text.npos;)
    source.classes.insert(WordAt(text, at += type.size()));
  // Found as plain text, spaces included. Code that shows a window in another way has to be added
  // here to be recognised.
  for (const char* way : {" Show(true", "{FirstPage()", " object->SetActive(true)"})
    source.opensItself |= text.find(way) != text.npos;
  return source;
}

// Reads the sources once and keeps them for all games. The path is relative, so the test must run
// in the folder that holds src.
const std::vector<Source>& Sources() {
  static const std::vector<Source> all = [] {
    std::vector<Source> sources;
    for (const auto& entry : std::filesystem::recursive_directory_iterator("src")) {
      if (entry.path().extension() == ".cpp") sources.push_back(ReadSource(entry.path()));
    }
    return sources;
  }();
  return all;
}

// What a game opens.
class Game {
 public:
  explicit Game(const std::string& project) : client_({.project = project, .phone = true}) {
    client_.Run(0.1);
    for (const std::string& folder : engine::Project::Folders("content", project)) {
      // Shared content would count for each game alike. What a game really takes from it is found
      // in its templates and its scene below.
      if (!folder.ends_with("/common/")) ReadContent(folder);
    }
    for (const UIParts::Template& part : Parts()) {
      for (engine::Component* component : part.object->GetAllBelow<engine::Component>(true))
        LookAt(component);
    }
    for (engine::Component* component : client_.scenes.All<engine::Component>(true)) LookAt(component);
    // Comes last, because it picks the source files by the classes that the steps before have
    // gathered.
    ReadCode();
  }

  const std::vector<UIParts::Template>& Parts() { return client_.Of<UIParts>().templates; }

  bool Opens(Window& window) const {
    // Goes up from the window's own class to Window, so a base class that opens itself is enough.
    for (const Type* type = &window.ObjectType(); type->Info() != typeid(Window); type = type->Base()) {
      if (openThemselves_.contains(std::string(type->ShortName()))) return true;
    }
    // A window without pages is not bound to any and passes. The base page and the loading screen
    // are taken as reached in every game.
    return window.pages.empty() || std::ranges::any_of(window.pages, [&](Page page) {
             return page == Page::Base || page == Page::LoadingScreen || pages_.contains(page);
           });
  }

 private:
  // Of the files of the game itself, a text is enough: {"UIButtonSetPage": {"page": "Shop"}}.
  void ReadContent(const std::string& folder) {
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
      if (entry.path().extension() != ".json") continue;
      std::string text;
      engine::FileSystem::Read(entry.path(), text);
      // Split at the quotes, the odd parts are the quoted words. {"page": "Shop"} gives page at 1,
      // a colon with a space at 2 and Shop at 3.
      const std::vector<std::string> words = engine::Text::Split(text, '"');
      for (size_t i = 1; i + 1 < words.size(); i += 2) {
        // Drops all up to the last colon; without one, rfind gives npos, and adding 1 makes that
        // 0, the whole word.
        classes_.insert(words[i].substr(words[i].rfind(':') + 1));
        const bool isPage = engine::Text::Contains(engine::Text::ToLower(words[i]), "page");
        // The part between must be exactly a colon and a space, so a key whose value is a number,
        // a list or an object adds nothing here.
        if (isPage && words[i] != "pageOnClose" && words[i + 1] == ": ") AddPage(words[i + 2]);
      }
    }
  }
  // A component, or a record that it owns.
  void LookAt(engine::Object* holder) {
    const Type& type = holder->ObjectType();
    // The base classes count too, as the code that opens a page may be in the file of one of them.
    for (const Type* known = &type; known; known = known->Base()) classes_.emplace(known->ShortName());
    for (const engine::Field& field : type.Fields()) {
      const void* place = field.In(static_cast<const void*>(holder));
      if (*field.kind->type == typeid(Page) && field.name != "pageOnClose")
        pages_.insert(*static_cast<const Page*>(place));
      // Follows only records that the holder owns. The set lets each class through once, which
      // also ends the descent where records contain their own kind.
      if (field.kind->target == engine::FieldKind::ToRecord && field.kind->owns) {
        engine::Object* record = field.kind->get(place);
        if (record && records_.insert(&record->ObjectType()).second) LookAt(record);
      }
    }
  }
  // Of the framework the files whose classes the game has; of the games all files beside its classes.
  void ReadCode() {
    std::set<std::string> folders;
    const auto isUsed = [&](const Source& source) {
      return std::ranges::any_of(source.classes, [&](const auto& name) { return classes_.contains(name); });
    };
    // One class that the content uses is enough to take in the whole folder of a game, so its
    // files without a class are read as well.
    for (const Source& source : Sources()) {
      if (!source.folder.empty() && isUsed(source)) folders.insert(source.folder);
    }
    for (const Source& source : Sources()) {
      // A framework file without any class cannot be tied to a game and is read for all of them.
      if (source.folder.empty() ? !source.classes.empty() && !isUsed(source)
                                : !folders.contains(source.folder))
        continue;
      for (const std::string& name : source.pages) AddPage(name);
      // The text does not tell which class of a file opens itself, so all of them are noted.
      if (source.opensItself) openThemselves_.insert(source.classes.begin(), source.classes.end());
    }
  }

  // Some pages have two names.
  void AddPage(const std::string& name) {
    // Names that are no page are passed over, since the words from content can be anything. Two
    // names of one page end as the same value.
    if (const std::optional<Page> page = engine::FromText<Page>(name)) pages_.insert(*page);
  }

  TestClient client_;
  std::set<Page> pages_;
  std::set<std::string> classes_, openThemselves_;
  std::set<const Type*> records_;  // that were looked at: one of each class will do
};

// Windows that nothing opens, and why that is right.
const std::map<std::string, const char*> unopened = {
    {"skelvane UI/Parts/Common/RollOfChance", "an escape succeeds whatever its chance: there is no roll"},
    {"skelvane UI/Parts/Common/SearchCountdown", "the search for a match begins at once"},
};

TEST(WaysToWindows, EachWindowCanBeOpened) {
  for (const std::string& project : engine::Project::All("content")) {
    // Each game gets a client of its own, so pages and classes of one cannot excuse a window of
    // another.
    Game game(project);
    for (const UIParts::Template& part : game.Parts()) {
      const std::string name = project + " " + part.path;
      for (Window* window : part.object->GetAllBelow<Window>(true)) {
        EXPECT_TRUE(game.Opens(*window) || unopened.contains(name))
            << name << ": no button, message or event opens " << window->object->name;
      }
    }
  }
}

}  // namespace
}  // namespace Morvik
