#pragma once

#include <string>
#include <vector>

#include "core/services/StaticBehaviour.h"
#include "data/files/FileSettings.h"
#include "data/files/IFiles.h"
#include "engine/files/Journal.h"
#include "engine/objects/Type.h"

namespace Morvik {

// The store of the player's JSON files, in the client's data folder. Its template works without being placed
// in a scene. A client without a data folder keeps them in memory. The files of his records are saved
// through an engine::Journal, and so are restored when they are damaged or gone.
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
  bool PutIntoFiles(const Collections& collections, Dictionary* origin) override;
  Dictionary* GetOrigin() override;

  // None when the type has no file.
  FileSettings* Binding(ReferenceType type);
  FileSettings* Binding(FileType type);
  // Makes the store's folder, if it is missing.
  void CheckFolder();
  // Deletes the files of the player's records, also those that lie directly in the data folder. Nothing
  // restores them.
  void Clear();
  // The data folder is the client's own: nobody has to be asked.
  void RequestPermission() {}

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override { CheckFolder(); }

 private:
  // Empty when nothing is kept.
  std::string Folder() const;
  // That of the folder, which the service shares with its template.
  engine::Journal& Journal() const;
  void Hand(FileSettings& file, const std::string& slot, Dictionary* dictionary);
  bool Save(engine::Journal::Changes changes);
  bool Exists(FileSettings* file);
  Dictionary* Get(FileSettings* file);
  void Check(engine::Faults& faults);
};

}  // namespace Morvik
