#pragma once

#include <cstdint>
#include <string>
#include <utility>
#include <vector>

#include "core/services/IStatic.h"

namespace engine {
class Dictionary;
}

namespace Morvik {

enum class FileType : int32_t;
enum class ReferenceType : int32_t;

// Keeps JSON files on the device: one for each type of player records, and a few of its own.
class IFiles : public virtual IStatic {
 public:
  using Collections = std::vector<std::pair<ReferenceType, engine::Dictionary*>>;

  // False when the file could not be written; the old one is whole then.
  virtual bool PutIntoFile(ReferenceType type, engine::Dictionary* dictionary) = 0;
  virtual bool PutIntoFile(FileType type, engine::Dictionary* dictionary) = 0;
  virtual bool Exists(ReferenceType type) = 0;
  virtual bool Exists(FileType type) = 0;
  // None when there is no such file.
  virtual engine::Dictionary* GetFromFile(ReferenceType type) = 0;
  virtual engine::Dictionary* GetFromFile(FileType type) = 0;
  virtual engine::Dictionary* FromJSON(const std::string& text) = 0;
  virtual std::string ToJSON(engine::Dictionary* dictionary) = 0;

  // One save: whenever the client is killed, the next start finds all of it or none. With the collections
  // goes the profile's RecordsOrigin. False when it has failed.
  virtual bool PutIntoFiles(const Collections& collections, engine::Dictionary* origin) = 0;
  // That of the last save; none before the first.
  virtual engine::Dictionary* GetOrigin() = 0;
};

}  // namespace Morvik
