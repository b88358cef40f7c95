#pragma once

#include <map>
#include <memory>
#include <string>
#include <typeinfo>
#include <vector>

#include "engine/content/Resources.h"
#include "engine/objects/Object.h"

namespace engine {

class Archive;
class SceneLoad;

// Content that isn't built in: a folder of it, packed into one file. Once open, it stays so for the client's
// life, and Resources finds in it what the content folders lack.
class Bundle : public Object {
 public:
  // None for a missing file, and with a line in the log for a broken one.
  static Bundle* Open(const std::string& file);
  // `source` tells bundles apart: one that is open already is given again.
  static Bundle* Open(const std::string& source, const std::string& name,
                      std::shared_ptr<const Archive> archive);
  // The bytes of a bundle with all files below a folder. Raises an exception whose text says what is wrong.
  static std::string Pack(const std::string& folder);

  // Where the bundles stand that come with the build: StreamingAssets in the project's folder.
  static std::string ShippedFolder();

  // By its path in the bundle, where capitals and the extension don't count: the type says what is meant.
  // None when the bundle has no such thing.
  template <class T>
  T* Load(const std::string& name) const {
    return Resources::Cast<T>(Find(name, typeid(T)));
  }
  // In the order of their paths.
  template <class T>
  std::vector<T*> LoadAll() const {
    std::vector<T*> all;
    for (Object* object : FindAll(typeid(T))) {
      if (T* found = Resources::Cast<T>(object)) all.push_back(found);
    }
    return all;
  }
  // Load where the type is known only at run time; see Resources::Cast.
  Object* Find(const std::string& name, const std::type_info& type) const;
  std::vector<Object*> FindAll(const std::type_info& type) const;

  // As they were packed, with their extension.
  const std::vector<std::string>& ScenePaths() const { return scenePaths_; }
  // Opens one of these, as Scenes::LoadAsync does; none for any other path.
  SceneLoad* LoadScene(const std::string& path) const;

  Bundle(std::string name, const Archive& archive);
  std::string ToString() override { return name_; }

 private:
  const std::string name_;
  std::map<std::string, std::string> paths_;  // of all but scenes, by their lower case; without extensions
  std::vector<std::string> scenePaths_;
};

}  // namespace engine
