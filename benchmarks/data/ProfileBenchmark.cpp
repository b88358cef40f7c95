/*
 * Measures loading and saving a player's counters through the data classes, beside the bare file
 * and JSON work on the same files. Veteran prepares a client with a folder of its own, describes
 * 20 collections to Files and writes them once, so that the timed part finds files to read.
 */
#include <filesystem>

#include "Compare.h"
#include "data/files/Files.h"
#include "data/profile/ProfileBase.h"
#include "data/values/DataLong.h"
#include "engine/files/FileSystem.h"
#include "engine/files/Json.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

namespace {

// 20 collections of 500 records make the 10,000 by which the time of loading is divided.
constexpr int collectionCount = 20;
constexpr int recordsEach = 500;

// Counters under a type of their own, so that each collection has its own file.
class BenchLongs : public DataLongs {
 public:
  Morvik::ReferenceType kind;

  // The number 2000 + n must be the same here and in the settings that Veteran writes, for it ties
  // collection n to the file n.json.
  explicit BenchLongs(int number) : kind(static_cast<Morvik::ReferenceType>(2000 + number)) {}
  Morvik::ReferenceType ReferenceType() override { return kind; }
};

// A client whose player has all files already.
class Veteran {
 public:
  // Declared before the client, which is given this folder when it is made.
  const std::string folder = std::filesystem::temp_directory_path() / "morvik-profile-benchmark";
  engine::Client client{{.dataFolder = folder}};

  Veteran() {
    // Swallows the log, so that printing isn't timed.
    client.log.Replace([](const engine::LogLine&) {});
    auto* files = engine::SceneObject::Create("Files")->Add<Files>();
    for (int number = 0; number < collectionCount; number++) {
      FileSettings& file = files->settings.emplace_back();
      file.path = std::to_string(number) + ".json";
      file.referenceType = static_cast<ReferenceType>(2000 + number);
      ReferenceLongs* references = catalogue_.emplace_back(New<ReferenceLongs>());
      for (int i = 0; i < recordsEach; i++) {
        references->items.emplace_back(New<ReferenceLong>())->id = "longs.counter." + std::to_string(i);
      }
      // Leaves a file behind for each collection, before anything is timed.
      Load(number)->Save();
    }
  }
  ~Veteran() { std::filesystem::remove_all(folder); }

  std::string PathOf(int number) const { return folder + "/" + std::to_string(number) + ".json"; }
  DataCollection* Load(int number) {
    auto* collection = New<BenchLongs>(number);
    // The reference is set before loading, so that the collection knows its records when the file
    // is read.
    collection->SetReference(catalogue_[number]);
    collection->Load();
    return collection;
  }

 private:
  std::vector<Ref<ReferenceLongs>> catalogue_;
};

// For each of 10,000 records, beside reading and parsing the same files.
void LoadProfile(benchmark::State& state) {
  Veteran player;
  Compare(
      state, collectionCount * recordsEach,
      [&] {
        for (int number = 0; number < collectionCount; number++) player.Load(number);
        player.client.Frame(0);
      },
      [&] {
        for (int number = 0; number < collectionCount; number++)
          engine::Json::ReadFile(player.PathOf(number));
        // Parsing needs no frame; it is run here because the other side runs one too.
        player.client.Frame(0);
      });
}
COMPARISON(LoadProfile)->Name("Profile/Load");

// For each record of one changed collection, beside writing its finished dictionary.
void SaveCollection(benchmark::State& state) {
  Veteran player;
  const Ref<DataCollection> collection = player.Load(0);
  // Made once before the timing, so the bare side pays for writing the text and the file but not
  // for collecting the values.
  const Ref<Dictionary> finished = collection->Serialize();
  Compare(
      state, recordsEach,
      [&] {
        collection->Send();
        collection->Save();
        player.client.Frame(0);
      },
      [&] { engine::FileSystem::Replace(player.PathOf(0), engine::Json::Write(finished)); });
}
COMPARISON(SaveCollection)->Name("Profile/SaveCollection");

}  // namespace

}  // namespace Morvik
