#pragma once

#include <string>

#include "data/files/FileType.h"
#include "data/references/ReferenceType.h"
#include "engine/objects/Dictionary.h"

namespace engine {
class Journal;
}

namespace Morvik {

// One file of the store, and whose it is. In content: ["longs.json", "None", "Longs"].
class FileSettings {
 public:
  // Its name within the store's folder.
  std::string path;
  FileType type = FileType::None;
  ReferenceType referenceType = ReferenceType::None;

  const std::string& Path() const { return path; }
  FileType Type() const { return type; }
  ReferenceType Reference() const { return referenceType; }
  // Of the last read or write.
  const std::string& FullPath() const { return fullPath_; }
  // Of the last read that went well.
  const std::string& Text() const { return text_; }
  // What was last read or handed in; none until then.
  engine::Dictionary* Dictionary() const { return dictionary_; }
  void SetDictionary(engine::Dictionary* dictionary) { dictionary_ = dictionary; }

  // A missing file changes nothing. One that can't be read as an object is logged, kept as "NAME.broken", and
  // counts as missing, unless the folder's journal is given and can restore it.
  void Load(const std::string& folder, engine::Journal* journal = nullptr);
  // Readies it for a write by somebody else. False, and a line in the log, while an unreadable file is in the
  // way.
  bool MakeWay(const std::string& folder);
  // Whenever the client is killed, the file is whole. False, and a line in the log, when it stays the old
  // one.
  bool Save(const std::string& folder);
  bool Save(const std::string& folder, engine::Dictionary* dictionary);

  static void Describe(engine::Type& type);

 private:
  void SetAside(const std::string& damage);

  std::string fullPath_;
  std::string text_;
  Ref<engine::Dictionary> dictionary_;
  bool isInTheWay_ = false;  // unreadable, and still in its place
};

}  // namespace Morvik
