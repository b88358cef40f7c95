/*
 * Builds objects, components and their fields from a parsed JSON file in two passes. In the first,
 * Make or MakeAll creates or copies objects and fills them member by member; references and
 * listeners met on the way are only stored in connections_, with the address of their field and
 * the object that it belongs to. The second, Connect, must run when all objects of the file exist:
 * it looks up the targets by path and hands the references that it can't settle to the resources.
 * Faults are counted as well as reported, so that a caller can tell whether a step added some.
 */
#include "engine/content/ContentReader.h"

#include <algorithm>

#include "engine/content/ContentFiles.h"
#include "engine/content/ContentRule.h"
#include "engine/content/Layers.h"
#include "engine/content/Resources.h"
#include "engine/objects/Event.h"
#include "engine/objects/Text.h"

namespace engine {

namespace {

std::string ReadText(Resources& resources, const std::string& file) {
  std::string text;
  const FileResult read = ContentFiles::Read(file, text);
  if (!read) resources.Report(read.Message());
  return text;
}

// Classes are written with a capital letter, everything else about an object with a small one.
bool IsClassName(std::string_view key) { return !key.empty() && key[0] >= 'A' && key[0] <= 'Z'; }

}  // namespace

// Members are initialised in the order of their declaration, so path is ready when the tree is
// read from it. The parameter of the same name has been moved from by then, hence this->path.
ContentFile::ContentFile(Resources& resources, std::string path)
    : resources(resources),
      path(std::move(path)),
      tree(ReadText(resources, this->path), JsonTree::WithComments) {
  if (!tree.Root()) Report(tree.ErrorPlace(), tree.Error());
}

void ContentFile::Report(JsonTree::Place place, std::string_view problem) const {
  resources.Report(Text::Format("{0}:{1}:{2}: {3}", path, place.line, place.column, problem));
}

void ContentFile::Report(const JsonNode& node, std::string_view problem) const {
  Report(tree.PlaceOf(node), problem);
}

void ContentFile::ReportKey(const JsonNode& node, std::string_view problem) const {
  Report(tree.PlaceOfKey(node), problem);
}

// Objects

SceneObject* ContentReader::Make(const JsonNode& node, std::string_view name, Transform* parent) {
  if (!node.Is(JsonNode::Object)) {
    Report(node, "An object in braces belongs here");
    return nullptr;
  }
  SceneObject* object;
  if (const JsonNode* base = node.Find("template")) {
    std::string problem;
    SceneObject* original = file_->resources.FindTemplate(std::string(base->AsText()), problem);
    if (!original) {
      if (!problem.empty()) Report(*base, std::move(problem));
      return nullptr;
    }
    object = file_->resources.Copy(original);
    object->name = name;
  } else {
    // The class of the transform must be known when the object is created, so the members are
    // searched for it ahead of Fill.
    object = SceneObject::CreateTemplate(std::string(name), FindTransformClass(node, parent));
  }
  if (parent) object->Enter(parent);
  try {
    Fill(object, node);
  } catch (...) {
    // A child has entered its parent already and goes with it, so only the Make that started
    // without a parent frees its object, while the exception passes through all levels.
    if (!parent) SceneObject::FreeTemplate(object);
    throw;
  }
  return object;
}

void ContentReader::MakeAll(const JsonNode& node, std::vector<SceneObject*>& made) {
  const auto make = [&](const JsonNode& one, std::string_view name) {
    for (SceneObject* object : MakeCopies(one, name, nullptr)) made.push_back(object);
  };
  if (node.Is(JsonNode::List)) {
    for (const JsonNode& one : node) make(one, node.Key());
  } else {
    make(node, node.Key());
  }
}

template <class Kind>
std::vector<Spread::Place> ContentReader::ReadPlaces(const JsonNode& node) {
  Kind spread;
  ReadFields(&spread, detail::RecordTable<Kind>(), node);
  std::vector<Spread::Place> places = spread.Places();
  if (places.empty()) {
    Report(node, Text::Format("This must give from 1 to {0} copies", Spread::maxCopies));
  } else if (std::ssize(places) < spread.count) {
    // The copies that have room are still made: a count of 10 with 7 places gives this fault and 7
    // copies.
    Report(node, Text::Format("There is room for only {0} copies", places.size()));
  }
  return places;
}

std::vector<SceneObject*> ContentReader::MakeCopies(const JsonNode& node, std::string_view name,
                                                    Transform* parent) {
  const JsonNode* repeat = node.Find("repeat");
  const JsonNode* spread = repeat ? repeat : node.Find("scatter");
  if (!spread) {
    SceneObject* object = Make(node, name, parent);
    return object ? std::vector{object} : std::vector<SceneObject*>();
  }
  std::vector<SceneObject*> copies;
  // Fill recognises by its address the member that is being carried out. Children with copies of
  // their own set spread_ in between, so the outer one is put back afterwards.
  const JsonNode* outer = std::exchange(spread_, spread);
  for (const Spread::Place& place :
       repeat ? ReadPlaces<Repetition>(*spread) : ReadPlaces<Scattering>(*spread)) {
    // Taken anew for each copy, after the places were read: a fault in the spread itself doesn't
    // stop the copies, but one in the object does after the first.
    const int faults = faults_;
    SceneObject* copy = Make(node, name, parent);
    if (!copy) break;
    // The place is applied after the fields were read, so it works on the transform that the
    // content has set.
    place.ApplyTo(*copy->transform);
    copies.push_back(copy);
    if (faults_ != faults) break;  // the others would only report the same
  }
  spread_ = outer;
  return copies;
}

// What the object has already, from its template, is changed; everything else is added.
void ContentReader::Fill(SceneObject* object, const JsonNode& node) {
  // Counted before anything is added: components below this index came with the object, those from
  // it on are new.
  const size_t inherited = object->Components().size();
  bool hasChildren = false;
  for (const JsonNode& member : node) {
    const std::string_view key = member.Key();
    if (IsClassName(key)) {
      FillComponents(object, inherited, member);
    } else if (key == "children" && std::exchange(hasChildren, true)) {
      ReportKey(member, "\"children\" stands here twice");
    } else if (key == "children") {
      FillChildren(object, member);
    } else if (key == "tag" && member.Is(JsonNode::Text)) {
      object->tag = member.AsText();
    } else if (key == "layer" && member.Is(JsonNode::Whole) && member.AsWhole() >= 0 &&
               member.AsWhole() < 32) {
      object->SetLayer(static_cast<int32_t>(member.AsWhole()));
    } else if (key == "layer" && Layers::Find(member.AsText()) >= 0) {
      object->SetLayer(Layers::Find(member.AsText()));
    } else if (key == "active" && member.Is(JsonNode::Bool)) {
      object->SetActive(member.AsBool());
    } else if (key == "tag" || key == "layer" || key == "active") {
      Report(member, Text::Format("This is no {0} of an object", key));
    } else if (key == "repeat" || key == "scatter") {
      if (&member != spread_)
        ReportKey(member, "Only a new child or an object of a scene has copies, in one way");
    } else if (key != "template") {
      ReportKey(
          member,
          Text::Format(
              "An object has no \"{0}\", but: tag, layer, active, children, template, repeat, scatter", key));
    }
  }
}

void ContentReader::FillChildren(SceneObject* object, const JsonNode& node) {
  if (!node.Is(JsonNode::Object)) return Report(node, "Children belong here, each with its name as key");
  // A copy of the list, since new children enter the same transform while the members are read.
  // They must not be taken for inherited ones.
  const std::vector<Transform*> inherited = object->transform->Children();
  const auto fill = [&](const JsonNode& child, std::string_view name, size_t place) {
    for (Transform* old : inherited) {
      // place counts down only at children with the right name. If the template has two called
      // Post, the list entries 0 and 1 change the first and the second; entry 2 finds none left
      // and is made anew.
      if (old->object->name != name || place-- > 0) continue;
      if (const JsonNode* base = child.Find("template")) {
        return Report(*base,
                      Text::Format("\"{0}\" is made already, by the template of an object above", name));
      }
      return Fill(old->object, child);
    }
    MakeCopies(child, name, object->transform);
  };
  for (const JsonNode& member : node) {
    if (member.Is(JsonNode::List)) {
      size_t place = 0;
      for (const JsonNode& child : member) fill(child, member.Key(), place++);
    } else {
      fill(member, member.Key(), 0);
    }
  }
}

void ContentReader::FillComponents(SceneObject* object, size_t inherited, const JsonNode& node) {
  const Type* type = FindComponentClass(node);
  if (!type) return;
  size_t next = 0;
  const auto nextInherited = [&]() -> Component* {
    // next lives on between the entries of a list, so each is paired with the next inherited
    // component of exactly this class, not of a derived one. With two inherited and three entries,
    // the third gets null and FillComponent adds a component.
    while (next < inherited) {
      Component* component = object->Components()[next++];
      if (&component->ObjectType() == type) return component;
    }
    return nullptr;
  };
  if (node.Is(JsonNode::List)) {
    for (const JsonNode& one : node) FillComponent(object, *type, nextInherited(), one);
  } else {
    FillComponent(object, *type, nextInherited(), node);
  }
}

void ContentReader::FillComponent(SceneObject* object, const Type& type, Component* inherited,
                                  const JsonNode& node) {
  if (!node.Is(JsonNode::Object)) return Report(node, "The fields of a component stand in braces");
  // A list that is read again would move while references in it wait to be set.
  if (inherited && inherited != object->transform && !refilled_.insert(inherited).second) {
    return ReportKey(node, Text::Format("This {0} stands here twice", type.ShortName()));
  }
  Component* component = inherited;
  try {
    if (!component) component = object->Add(type);
  } catch (const std::exception& problem) {
    return ReportKey(node, problem.what());
  }
  if (!component) {
    return ReportKey(node, type.IsA(typeid(Transform))
                               ? Text::Format("The transform of this object is a {0} already",
                                              object->transform->ObjectType().ShortName())
                               : Text::Format("A {0} can't be made by content", type.ShortName()));
  }
  const JsonNode* base = node.Find("template");
  // Fields of the other template come first, so that those written in the node can replace them.
  // If the class has a field called "template" itself, the member is read as that field.
  if (base && !type.FindField("template")) TakeFields(component, *base);
  // ReadReference and ReadListeners store this object as the one from which their paths are
  // searched.
  current_ = object;
  FieldReader::ReadFields(static_cast<Object*>(component), type, node);
}

void ContentReader::TakeFields(Component* component, const JsonNode& path) {
  std::string problem;
  SceneObject* original = file_->resources.FindTemplate(std::string(path.AsText()), problem);
  if (!problem.empty()) Report(path, std::move(problem));
  if (original) file_->resources.CopyLikeFields(component, original);
}

const Type* ContentReader::FindComponentClass(const JsonNode& member) {
  // A class that isn't found is remembered as null too, so its fault is reported once by this
  // reader and later members of that name are skipped quietly.
  if (const Type** known = classes_.find(member.Key())) return *known;
  std::string problem;
  const Type* type = FindClass(member.Key(), typeid(Component), problem);
  if (!type) ReportKey(member, std::move(problem));
  return classes_.set(member.Key(), type);
}

const Type& ContentReader::FindTransformClass(const JsonNode& node, const Transform* parent) {
  // The first class that is a transform and can be made wins. Otherwise a child takes the class of
  // its parent's transform, and a root a plain Transform.
  for (const JsonNode& member : node) {
    if (!IsClassName(member.Key())) continue;
    const Type* type = FindComponentClass(member);
    if (type && type->IsA(typeid(Transform)) && type->CanMake()) return *type;
  }
  return parent ? parent->ObjectType() : Type::Of(typeid(Transform));
}

// Connections

void ContentReader::ReadReference(void* reference, const FieldKind& kind, const JsonNode& node) {
  // The target may stand further down in the file, so only addresses are kept. The field must not
  // move and the tree must live until Connect has run.
  connections_.push_back({reference, &kind, &node, current_});
}

void ContentReader::ReadListeners(EventBase& event, const FieldKind& kind, const JsonNode& node) {
  // Listeners in the content replace those that a template brought along. They are cleared at
  // once, but the new ones are added only by Connect.
  event.Clear();
  connections_.push_back({&event, &kind, &node, current_});
}

void ContentReader::NoteEmptied(void* field, const FieldKind& kind) {
  file_->resources.NoteEmptied(field, kind);
}

void ContentReader::NoteRules(void* holder, const Type& type, const JsonNode& node) {
  // authored is null unless somebody gathers objects for their rules, as ContentChecker does while
  // it reads files.
  auto* authored = file_->resources.authored;
  if (authored && (!type.Rules().empty() || ContentRules::Concern(type)))
    authored->push_back({holder, &type, &node, file_});
}

void ContentReader::Connect(const std::vector<SceneObject*>& roots) {
  roots_ = roots;
  for (const Connection& connection : connections_) {
    if (connection.kind->shape == FieldKind::Event) {
      ConnectListeners(connection);
    } else {
      ConnectReference(connection);
    }
  }
  connections_.clear();
  file_->resources.Connect();
}

void ContentReader::ConnectReference(const Connection& connection) {
  const FieldKind& kind = *connection.kind;
  // References to assets and records go straight to the resources. For others a path to an object
  // in this file is tried first, then one to a component, and the resources last.
  if (kind.target != FieldKind::ToAsset && kind.target != FieldKind::ToRecord) {
    SceneObject* part = FindPart(connection.from, connection.node->AsText());
    if (part && Refer(connection.field, kind, part)) return;
    Component* named = FindComponent(connection.from, connection.node->AsText());
    if (named && kind.set(connection.field, named)) return;
  }
  file_->resources.Connect({connection.field, &kind, connection.node, file_});
}

// "Crane.Winch": the component of the class Winch on the object Crane.
Component* ContentReader::FindComponent(SceneObject* from, std::string_view path) const {
  // The last dot separates the class, so the path to the object may have dots too: "Crane.2.Winch"
  // asks for Winch on "Crane.2".
  const size_t dot = path.rfind('.');
  const SceneObject* object = dot == path.npos ? nullptr : FindPart(from, path.substr(0, dot));
  const Type* type = object ? Type::Find(path.substr(dot + 1)) : nullptr;
  if (!type) return nullptr;
  const auto found = std::ranges::find_if(
      object->Components(), [&](Component* each) { return each->ObjectType().IsA(type->Info()); });
  return found == object->Components().end() ? nullptr : *found;
}

bool ContentReader::Refer(void* reference, const FieldKind& kind, Object* target) {
  // set tells whether the target suits the field. If the object itself doesn't, its components are
  // tried in order, and any_of stops at the first that was set.
  if (kind.set(reference, target)) return true;
  const auto* object = As<SceneObject>(target);
  return object && std::any_of(object->Components().begin(), object->Components().end(),
                               [&](Component* component) { return kind.set(reference, component); });
}

void ContentReader::ConnectListeners(const Connection& connection) {
  const JsonNode& node = *connection.node;
  const auto add = [&](const JsonNode& one) {
    if (one.Is(JsonNode::Text)) return AddListener(connection, one.AsText(), one, nullptr);
    if (!one.Is(JsonNode::Object)) return Report(one, "A call belongs here: \"Object.Method\"");
    // Here the key is the call and the value its constant: {"Door.Open": 3} passes 3 to Open.
    for (const JsonNode& member : one) AddListener(connection, member.Key(), member, &member);
  };
  if (node.Is(JsonNode::List)) {
    for (const JsonNode& one : node) add(one);
  } else {
    add(node);
  }
}

void ContentReader::AddListener(const Connection& connection, std::string_view call, const JsonNode& node,
                                const JsonNode* constant) {
  const auto report = [&](std::string problem) {
    constant ? ReportKey(node, std::move(problem)) : Report(node, std::move(problem));
  };
  const Method* method = nullptr;
  std::string problem;
  Object* target = FindTarget(connection.from, call, method, problem);
  if (!method) return report(std::move(problem));

  std::vector<Value> constants;
  const std::vector<Parameter>& wanted = method->parameters;
  if (constant) {
    if (wanted.size() != 1)
      return report(Text::Format("{0} doesn't take one value, but {1}", call, wanted.size()));
    if (!ReadConstant(connection, wanted[0], *constant, constants.emplace_back())) return;
  } else {
    // Without a constant the parameters are matched by position with what the event gives. A
    // method may take fewer: an event with two arguments can suit methods that take none, the
    // first or both.
    const std::span<const Parameter> given = connection.kind->arguments;
    for (size_t i = 0; i < wanted.size(); i++) {
      // Values must be of the same kind. For objects value is null on both sides, and related
      // classes are enough.
      const bool fits = i < given.size() && wanted[i].value == given[i].value &&
                        (wanted[i].value || detail::AreRelated(*wanted[i].object, *given[i].object));
      if (fits) continue;
      return report(
          Text::Format("{0} takes a {1}, which this event doesn't give", call, wanted[i].TypeName()));
    }
  }
  connection.kind->event(connection.field)->AddAuthored(target, *method, std::move(constants));
}

// "Hud.Close": the object Hud, one of whose components has the method; or a component of the class Hud, on
// this object or the nearest one above it. "Hud.Window.Close" is for an object with several such components.
Object* ContentReader::FindTarget(SceneObject* from, std::string_view call, const Method*& method,
                                  std::string& problem) {
  const size_t dot = call.rfind('.');
  const std::string_view name = call.substr(dot + 1);  // all of it without a dot
  const std::string_view target = dot == call.npos ? std::string_view() : call.substr(0, dot);
  bool isThere = false;  // something that could have the method
  const auto find = [&](Object* object) {
    isThere = true;
    // Each attempt overwrites method, so it is null after a search without success, and
    // AddListener tests it rather than the target.
    return (method = object->ObjectType().FindMethod(name)) != nullptr;
  };
  if (SceneObject* object = FindPart(from, target)) {
    for (Component* component : object->Components()) {
      if (find(component)) return component;
    }
    if (find(object)) return object;
  }

  const size_t classDot = target.rfind('.');
  // A name can stand for several classes, so a component of any of them will do.
  const std::vector<const Type*>& classes = Type::FindAll(target.substr(classDot + 1));
  const auto findOn = [&](const SceneObject* object) -> Component* {
    for (Component* component : object->Components()) {
      const auto isOne = [&](const Type* type) { return component->ObjectType().IsA(type->Info()); };
      if (std::any_of(classes.begin(), classes.end(), isOne) && find(component)) return component;
    }
    return nullptr;
  };
  if (classDot != target.npos) {
    SceneObject* object = FindPart(from, target.substr(0, classDot));
    if (Component* component = object ? findOn(object) : nullptr) return component;
  } else {
    for (Transform* place = from ? from->transform : nullptr; place; place = place->Parent()) {
      if (Component* component = findOn(place->object)) return component;
    }
  }
  problem = isThere && !target.empty() ? Text::Format("{0} has no described method \"{1}\"", target, name)
                                       : Text::Format("Nothing here can be called \"{0}\"", call);
  return nullptr;
}

bool ContentReader::ReadConstant(const Connection& connection, const Parameter& parameter,
                                 const JsonNode& node, Value& value) {
  if (parameter.value) {
    // ReadValue reports its faults itself; an unchanged count means that the value can be used.
    const int faults = faults_;
    value = ReadValue(*parameter.value, node);
    return faults_ == faults;
  }
  const std::string path(node.AsText());
  Object* found = FindPart(connection.from, path);
  if (!found) found = file_->resources.Find(path, *parameter.object);
  if (const auto* object = As<SceneObject>(found); object && *parameter.object != typeid(SceneObject)) {
    found = nullptr;
    for (Component* component : object->Components()) {
      if (!found && component->ObjectType().IsA(*parameter.object)) found = component;
    }
  }
  if (!found || !found->ObjectType().IsA(*parameter.object)) {
    Report(node, Text::Format("There is no {0} \"{1}\"", Type::Of(*parameter.object).ShortName(), path));
    return false;
  }
  value = found;
  return true;
}

// A path leads from the object itself to what is below it; if there is no such thing, from the object above,
// and so on to the whole file. Its first part may also be the name of an object on this way up.
SceneObject* ContentReader::FindPart(SceneObject* from, std::string_view path) const {
  if (path == "." || path.empty()) return from;
  if (path == "..") return from && from->transform->Parent() ? from->transform->Parent()->object : nullptr;
  // Without a "/" end is the size of the path, so first is all of it and rest is empty.
  // "House/Roof" has end 5, and rest starts at 6.
  const size_t end = std::min(path.find('/'), path.size());
  const std::string_view first = path.substr(0, end);
  const std::string_view rest = path.substr(std::min(end + 1, path.size()));
  const auto below = [&](const Transform* place) {
    Transform* found = rest.empty() ? nullptr : place->Find(rest);
    return found ? found->object : nullptr;
  };
  for (Transform* place = from ? from->transform : nullptr; place; place = place->Parent()) {
    // What lies below a place comes before the name of the place itself. From Door in House,
    // "House/Roof" finds nothing below Door or House, but House bears the first name, and "Roof"
    // is then searched for below it.
    if (Transform* found = place->Find(path)) return found->object;
    if (place->object->name != first) continue;
    if (rest.empty()) return place->object;
    if (SceneObject* found = below(place)) return found;
  }
  // The roots are tried only when the way up has found nothing. An asset has no object to start
  // from, so its search begins here.
  for (SceneObject* root : roots_) {
    if (root->name != first) continue;
    if (rest.empty()) return root;
    if (SceneObject* found = below(root->transform)) return found;
  }
  return nullptr;
}

}  // namespace engine
