#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <unordered_set>
#include <vector>

#include "engine/content/FieldReader.h"
#include "engine/content/Spread.h"
#include "engine/files/JsonTree.h"
#include "engine/objects/Map.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace engine {

class Resources;

// A file of content, with a root if it could be read.
struct ContentFile {
  ContentFile(Resources& resources, std::string path);

  void Report(const JsonNode& node, std::string_view problem) const;
  void ReportKey(const JsonNode& node, std::string_view problem) const;

  Resources& resources;
  const std::string path;
  const JsonTree tree;

 private:
  void Report(JsonTree::Place place, std::string_view problem) const;
};

// Makes templates, assets and the objects of scenes from one file of content. Whatever is wrong in it is
// reported with its place and left out. docs/content.md describes the format.
class ContentReader : private FieldReader {
 public:
  explicit ContentReader(std::shared_ptr<const ContentFile> file) : file_(std::move(file)) {}

  // A template with all below it, or none when nothing can be made of the node. A parent gives it its kind of
  // transform where it names none.
  SceneObject* Make(const JsonNode& node, std::string_view name, Transform* parent = nullptr);
  // The same for all members of an object: each is one thing of this name, or a list of several.
  void MakeAll(const JsonNode& node, std::vector<SceneObject*>& made);
  using FieldReader::ReadFields;
  // Sets all references and listeners, when all objects of the file are made: they stand in `roots`.
  // References to other files are left to the resources.
  void Connect(const std::vector<SceneObject*>& roots);

  // Sets a reference to an object or, where it wants one, to a component on it.
  static bool Refer(void* reference, const FieldKind& kind, Object* target);

 private:
  struct Connection {
    void* field;
    const FieldKind* kind;
    const JsonNode* node;
    SceneObject* from;  // whose field it is; none in an asset
  };

  void Report(const JsonNode& node, std::string problem) override {
    faults_++;
    file_->Report(node, problem);
  }
  void ReportKey(const JsonNode& node, std::string problem) override {
    faults_++;
    file_->ReportKey(node, problem);
  }
  void ReadReference(void* reference, const FieldKind& kind, const JsonNode& node) override;
  void ReadListeners(EventBase& event, const FieldKind& kind, const JsonNode& node) override;
  void NoteEmptied(void* field, const FieldKind& kind) override;
  void NoteRules(void* holder, const Type& type, const JsonNode& node) override;

  // One object, or all copies of one that is repeated or scattered.
  std::vector<SceneObject*> MakeCopies(const JsonNode& node, std::string_view name, Transform* parent);
  template <class Kind>
  std::vector<Spread::Place> ReadPlaces(const JsonNode& node);

  void Fill(SceneObject* object, const JsonNode& node);
  void FillChildren(SceneObject* object, const JsonNode& node);
  void FillComponents(SceneObject* object, size_t inherited, const JsonNode& node);
  void FillComponent(SceneObject* object, const Type& type, Component* inherited, const JsonNode& node);
  void TakeFields(Component* component, const JsonNode& path);
  const Type* FindComponentClass(const JsonNode& member);
  const Type& FindTransformClass(const JsonNode& node, const Transform* parent);

  void ConnectReference(const Connection& connection);
  void ConnectListeners(const Connection& connection);
  void AddListener(const Connection& connection, std::string_view call, const JsonNode& node,
                   const JsonNode* constant);
  Object* FindTarget(SceneObject* from, std::string_view call, const Method*& method, std::string& problem);
  bool ReadConstant(const Connection& connection, const Parameter& parameter, const JsonNode& node,
                    Value& value);
  Component* FindComponent(SceneObject* from, std::string_view path) const;
  SceneObject* FindPart(SceneObject* from, std::string_view path) const;

  std::shared_ptr<const ContentFile> file_;
  int faults_ = 0;                    // reported so far
  SceneObject* current_ = nullptr;    // whose fields are being read
  const JsonNode* spread_ = nullptr;  // the "repeat" or "scatter" of the copy that is being made
  std::vector<Connection> connections_;
  std::vector<SceneObject*> roots_;
  std::unordered_set<const Component*> refilled_;  // that came with a template, and were changed
  Map<std::string_view, const Type*> classes_;     // of the components met so far
};

}  // namespace engine
