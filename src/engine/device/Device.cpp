#include "engine/device/Device.h"

#include <SDL2/SDL.h>
#include <malloc.h>

#include <algorithm>
#include <array>
#include <fstream>

#include "engine/device/Mishaps.h"
#include "engine/files/Crypto.h"
#include "engine/files/FileSystem.h"
#include "engine/files/Journal.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "engine/scene/Client.h"

namespace engine {

namespace {

constexpr int32_t chinese = 6, simplifiedChinese = 40, traditionalChinese = 41, unknown = 42;

// By number. Languages with several codes come again behind the last one.
constexpr std::array<std::string_view, 40> languages = {
    "af", "ar", "eu", "be", "bg", "ca", "zh", "cs", "da", "nl", "en", "et", "fo", "fi",
    "fr", "de", "el", "he", "hu", "is", "id", "it", "ja", "ko", "lv", "lt", "no", "pl",
    "pt", "ro", "ru", "sr", "sk", "sl", "es", "sv", "th", "tr", "uk", "vi"};
constexpr std::pair<std::string_view, std::string_view> sameLanguages[] = {
    {"nb", "no"}, {"nn", "no"}, {"hr", "sr"}, {"bs", "sr"}, {"sh", "sr"}, {"iw", "he"}, {"in", "id"}};

template <class T>
void Note(std::vector<T>& list, T item) {
  if (list.size() == 100) list.erase(list.begin());
  list.push_back(std::move(item));
}

// "model name : Fast Processor 3000"
std::string ProcessorLine(std::string_view name) {
  std::ifstream file("/proc/cpuinfo");
  for (std::string line; std::getline(file, line);) {
    if (line.starts_with(name)) return Text::Trim(line.substr(std::min(line.find(':'), line.size() - 1) + 1));
  }
  return {};
}

constexpr const char* idFile = "device.id";

std::string NewDeviceId() { return Crypto::ToHex(Crypto::RandomBytes(16)); }

// Empty when there is none, or when it is damaged beyond repair.
std::string StoredDeviceId(Journal& journal, const std::string& folder) {
  std::string text;
  const FileResult read = journal.Read(idFile, text);
  if (read.IsMissing()) return {};
  const std::string id = Text::Trim(text);
  if (id.size() == 32 && id.find_first_not_of("0123456789abcdef") == id.npos) return id;

  const std::string path = folder + "/" + idFile;
  std::string newPath;
  const FileResult moved = FileSystem::SetAside(path, newPath);
  Log::Fault(Text::Format("{0}. The device gets a new id; {1}", read ? path + " is damaged" : read.Message(),
                          moved ? "the old file is now " + newPath : moved.Message()));
  Mishaps::Report(Mishap::AccountLost);
  return {};
}

}  // namespace

Device::Device() : isDevelopmentBuild(Client::Current().settings.development) {}

const std::string& Device::Id() {
  if (!id_.empty()) return id_;
  const std::string& folder = Client::Current().settings.dataFolder;
  if (folder.empty()) return id_ = NewDeviceId();
  // The id is the only key to a guest's account, so it has a second copy.
  Journal journal(folder, "device.journal");
  id_ = StoredDeviceId(journal, folder);
  if (id_.empty()) id_ = NewDeviceId();
  if (const FileResult saved = journal.Save({{idFile, id_}}); !saved) {
    Log::Fault(saved.Message());
    Mishaps::Report(Mishap::NotSaved);
  }
  return id_;
}

int32_t Device::LanguageOf(std::string_view locale) {
  const std::string code = Text::ToLower(locale.substr(0, locale.find_first_of("_-.@")));
  if (code.empty() || code == "c" || code == "posix") return english;
  std::string_view name = code;
  for (const auto& [other, usual] : sameLanguages) {
    if (code == other) name = usual;
  }
  const auto found = std::find(languages.begin(), languages.end(), name);
  if (found == languages.end()) return unknown;
  const auto language = static_cast<int32_t>(found - languages.begin());
  if (language != chinese) return language;
  const auto names = [&](std::string_view part) { return Text::Contains(locale, part); };
  if (names("TW") || names("HK") || names("MO") || names("Hant")) return traditionalChinese;
  return names("CN") || names("SG") || names("Hans") ? simplifiedChinese : chinese;
}

Device::Heap Device::MeasureHeap() const {
  const struct mallinfo2 info = mallinfo2();
  return {static_cast<int64_t>(info.uordblks + info.hblkhd), static_cast<int64_t>(info.arena + info.hblkhd)};
}

void Device::SetQuality(int32_t level) {
  quality_ = Maths::Clamp(level, 0, static_cast<int32_t>(qualityLevels.size()) - 1);
}

void Device::SetNeverSleep(bool never) {
  if (isConnected_) never ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
}

void Device::SetClipboard(std::string text) {
  clipboard_ = std::move(text);
  if (isConnected_) SDL_SetClipboardText(clipboard_.c_str());
}

std::string Device::Clipboard() const {
  if (!isConnected_) return clipboard_;
  const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
  return text ? text.get() : std::string();
}

bool Device::OpenAddress(const std::string& address) {
  const std::string start = Text::ToLower(address.substr(0, 8));
  const bool isPage = start.starts_with("http://") || start == "https://";
  const auto isPlain = [](char character) {
    return static_cast<uint8_t>(character) > ' ' && character != 127;
  };
  if (!isPage || !std::all_of(address.begin(), address.end(), isPlain)) {
    Log::Warning(Text::Format("\"{0}\" is no address of a web page", address));
    return false;
  }
  Note(openedAddresses_, address);
  if (!isConnected_) return true;
  // It hands the address to the browser as one argument, without a shell.
  if (SDL_OpenURL(address.c_str()) == 0) return true;
  Log::Warning(Text::Format("{0} can't be shown: {1}", address, SDL_GetError()));
  return false;
}

void Device::Vibrate(std::vector<int64_t> pattern, int32_t repeat) {
  Note(vibrations_, {std::move(pattern), repeat});
}

void Device::Connect() {
  isConnected_ = true;
  processorCount = SDL_GetCPUCount();
  memoryMegabytes = SDL_GetSystemRAM();
  if (std::string name = ProcessorLine("model name"); !name.empty()) processor = std::move(name);
  if (auto speed = Text::ParseDouble(ProcessorLine("cpu MHz"))) processorMegahertz = Maths::ToInt32(*speed);
  if (SDL_Locale* locales = SDL_GetPreferredLocales()) {
    const std::string country = locales->country ? locales->country : "";
    if (locales->language) language = LanguageOf(locales->language + ("_" + country));
    SDL_free(locales);
  }
}

}  // namespace engine
