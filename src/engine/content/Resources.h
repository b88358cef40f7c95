#pragma once

#include <cstdint>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <typeinfo>
#include <unordered_map>
#include <unordered_set>
#include <utility>
#include <vector>

#include "engine/objects/Cast.h"
#include "engine/objects/Ref.h"
#include "engine/scene/SceneObject.h"

namespace engine {

struct AssetKind;
struct AssetTable;
struct ContentFile;
struct FieldKind;
class JsonNode;
class Type;

// What the content folders hold, by path: "UI/Items/ItemCoin" is UI/Items/ItemCoin.json or ItemCoin.png and
// so on, in the project's own folder or else in the common one. Everything is loaded once and shared.
//
// A template is a live tree of objects whose callbacks never run. What code changes in it, later copies have
// too.
class Resources {
 public:
  Resources();
  ~Resources();
  Resources(const Resources&) = delete;
  Resources& operator=(const Resources&) = delete;

  // A SceneObject is a template, a class or interface of components is found on one, anything else is an
  // asset or a record. None when there is no such thing. Where the template lacks the class, its variant
  // "PATH.Class" serves.
  template <class T>
  static T* Load(const std::string& path) {
    return Cast<T>(Load(path, typeid(T)));
  }
  // The same where the type is known only at run time; for something on a template, the template. See Cast.
  static Object* Load(const std::string& path, const std::type_info& type);
  // Everything of a type that stands directly in the folder, by name.
  template <class T>
  static std::vector<T*> LoadAll(const std::string& folder) {
    std::vector<T*> all;
    for (const std::string& path : Current().List(folder)) {
      if (T* found = Cast<T>(Current().Find(path, typeid(T)))) all.push_back(found);
    }
    return all;
  }

  // What was found, as a T: the thing itself, or the first T on a template.
  template <class T>
  static T* Cast(Object* found) {
    T* result = As<T>(found);
    if constexpr (!std::is_same_v<T, SceneObject>) {
      if (!result) {
        if (SceneObject* object = As<SceneObject>(found)) result = object->Get<T>();
      }
    }
    return result;
  }

  // Lets go of an asset, or of all. Those in use live on, and are found again by their path; the others are
  // freed when the frame ends and loaded anew when they are needed. Templates stay.
  static void Release(Object* asset);
  static void ReleaseAll();

  // Whether a record stands in a file of its own: all who name that path hold it, and copies don't copy it.
  static bool IsShared(Object* record) { return Current().records_.contains(record); }

  // For content itself.

  // A reference from one file to another.
  struct Connection {
    void* field;
    const FieldKind* kind;
    const JsonNode* path;
    std::shared_ptr<const ContentFile> file;
  };

  // Something whose class has rules, and where it was read.
  struct Authored {
    void* holder;
    const Type* type;
    const JsonNode* node;
    std::shared_ptr<const ContentFile> file;
  };
  std::vector<Authored>* authored = nullptr;  // collects them, for the checker

  // As Load, but a missing thing is no news.
  Object* Find(const std::string& path, const std::type_info& type);
  // A template to build another on; else says why there is none, unless that has been said.
  SceneObject* FindTemplate(const std::string& path, std::string& problem);
  // A copy of a template. Where that still lacks references to other files, both get them later.
  SceneObject* Copy(SceneObject* original);
  // The same for the fields that a component has in common with those of a template.
  void CopyLikeFields(Component* component, SceneObject* original);
  // Content has emptied a field of such a copy, which then gets nothing later.
  void NoteEmptied(const void* field, const FieldKind& kind);
  static bool WasEmptied(const void* field, const FieldKind& kind);
  // Sets the reference; one to a template only when none is half made any more, since files may refer to each
  // other in circles.
  void Connect(Connection connection);
  void Connect();
  // One more folder, searched after all others: that of a bundle.
  void AddSource(std::string folder);
  // The file of a scene, or an empty text.
  std::string FindScene(const std::string& nameOrPath) const;
  // Paths without extensions of all that stands in a folder, by name.
  std::vector<std::string> List(const std::string& folder);
  // Paths of all templates whose root has a component of this class, by name; not those of bundles.
  std::vector<std::string> TemplatesWith(const std::type_info& component);
  // Logs what is wrong with a file, once.
  void Report(const std::string& problem);
  bool HasReported() const { return hasReported_; }

 private:
  // What one file holds.
  struct Item {
    const AssetKind* kind;  // none for JSON
    Link<Object> object;    // none when the file is broken, and when a released asset is gone
    Ref<Object> kept;
    bool isBroken = false;
  };

  static Resources& Current();
  Object* FindKnown(const std::string& path, const std::type_info& type);
  Object* FindFile(const std::string& path, const std::type_info& type);
  bool IsBroken(const std::string& path) const;
  void Resolve(const Connection& connection);
  Object* LoadFile(const std::string& path, const std::string& file, const AssetKind* kind);
  Object* LoadEntry(const std::string& path, const std::string& stem, const AssetTable& table);
  // None when there is no such file, or it holds no table.
  const ContentFile* OpenTable(const std::string& file);
  Object* LoadJson(const std::string& path, const std::string& file);
  SceneObject* MakeTemplate(const std::string& path, const std::shared_ptr<const ContentFile>& file);
  Object* MakeOfClass(const std::string& path, const std::shared_ptr<const ContentFile>& file);
  void Publish(const std::string& path, Object* object);

  std::vector<std::string> folders_;  // in the order in which they are searched
  size_t common_ = 0;                 // its place among them; bundles follow
  uintptr_t stackTop_ = 0;            // where the reading of the outermost file began; 0 while none is read
  std::unordered_map<std::string, std::vector<Item>> items_;
  // Paths that no folder has, by what was looked for.
  std::unordered_map<const std::type_info*, std::unordered_set<std::string>> missing_;
  std::unordered_map<Object*, Ref<Object>> records_;                            // in files of their own
  std::unordered_map<std::string, std::shared_ptr<const ContentFile>> tables_;  // by file
  std::vector<SceneObject*> templates_;
  std::vector<std::string> making_;  // paths of templates that have no root yet, each part of the one before
  size_t copied_ = 0;                // objects that the last of them has taken from other templates
  std::vector<Connection> connections_;
  // Objects or components, and their originals, which lack connections.
  std::vector<std::pair<Link<Object>, SceneObject*>> copies_;
  std::set<std::pair<const void*, const FieldKind*>> emptied_;
  bool isConnecting_ = false;
  std::set<std::string> reported_;
  bool hasReported_ = false;
};

}  // namespace engine
