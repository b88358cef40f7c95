#pragma once

#include <string>
#include <vector>

#include "core/services/StaticBehaviour.h"
#include "data/files/FileSettings.h"
#include "data/files/IFiles.h"
#include "engine/objects/Type.h"

namespace Morvik {

// The store of the player's JSON files, in the client's data folder. Its template works without being placed
// in a scene. A client without a data folder keeps them in memory.
class Files : public StaticBehaviour, public virtual IFiles {
 public:
  // Of two for the same type the later counts.
  std::vector<FileSettings> settings;
  bool debug = false;
  // Follows the data folder directly, so it begins with "/".
  std::string subFolder;

  Morvik::StaticType StaticType() override { return StaticType::Files; }
  bool PutIntoFile(ReferenceType type, Dictionary* dictionary) override;
  bool PutIntoFile(FileType type, Dictionary* dictionary) override;
  bool Exists(ReferenceType type) override;
  bool Exists(FileType type) override;
  Dictionary* GetFromFile(ReferenceType type) override;
  Dictionary* GetFromFile(FileType type) override;
  Dictionary* FromJSON(const std::string& text) override;
  std::string ToJSON(Dictionary* dictionary) override;

  // None when the type has no file.
  FileSettings* Binding(ReferenceType type);
  FileSettings* Binding(FileType type);
  // Makes the store's folder, if it is missing.
  void CheckFolder();
  // Deletes the files of the player's records, also those that lie directly in the data folder.
  void Clear();
  // The data folder is the client's own: nobody has to be asked.
  void RequestPermission() {}

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override { CheckFolder(); }

 private:
  // Empty when nothing is kept.
  std::string Folder() const;
  bool Put(FileSettings* file, const std::string& slot, Dictionary* dictionary);
  bool Exists(FileSettings* file);
  Dictionary* Get(FileSettings* file);
  void Check(engine::Faults& faults);
};

}  // namespace Morvik
