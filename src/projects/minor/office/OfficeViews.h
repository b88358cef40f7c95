#pragma once

#include <string>
#include <vector>

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"
#include "engine/ui/canvas/Pointer.h"

namespace Morvik {

class DataDepartment;
class DataDepartments;
class DataRoom;
class ReferenceDepartment;

// The office in the world: departments, and in them rooms, from the templates that their references name.

class WorkSpaceView : public BehaviourBase {};

class RoomView : public BehaviourBase, public engine::HandlesPointerDown {
 public:
  using Objects = std::vector<Ref<engine::SceneObject>>;

  // Kept for a game that will use them.
  Objects states, doors, wallsFull, wallsPart, workSpaces;

  void WhenPressed(const engine::Pointer& pointer) override;

  static void Describe(engine::Type& type);
};

class DepartmentView : public BehaviourBase {
 public:
  Ref<engine::Transform> roomsRoot;

  // A department without any room gets its first one.
  void Create(ReferenceDepartment* reference, DataDepartment* data);
  void CreateRoom(DataRoom* data);

  static void Describe(engine::Type& type);
};

class DepartmentsView : public BehaviourBase, public virtual ISubscriber {
 public:
  Ref<engine::Transform> departmentsRoot;

  std::string Description() override { return "[DepartmentsView] " + object->name; }
  void SetDescription(const std::string& description) override { object->name = description; }
  // Builds the office once, when there are departments.
  void Reaction(Message message, const Params& parameters) override;
  void InitDepartments(DataDepartments* departments);
  void CreateDepartment(ReferenceDepartment* reference, DataDepartment* data);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  bool isBuilt_ = false;
};

// The departments live in the backend's copy of the player's data. Without a backend this component hands the
// profile a copy in which one department has its rooms already.
class OfficeOpening : public BehaviourBase, public Subscriber {
 public:
  std::string department;
  std::vector<std::string> rooms;

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  bool isOpen_ = false;
};

}  // namespace Morvik
