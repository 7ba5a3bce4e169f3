/*
 * Tracks the colliders and bodies of a world, answers raycasts and sends trigger events. Each
 * added collider has an Entry that caches its world bounds; raycasts and steps refresh it when
 * they need it, so queries between steps see current positions. A step moves the bodies, computes
 * a new sorted contact list and compares it with the previous one to choose the events. An entry's
 * `changed` flag survives raycasts, and for triggers and movable colliders findContacts() clears
 * it once their pairs have been checked.
 */
#include "engine/physics/Physics.hpp"

#include <algorithm>

#include "engine/physics/Body.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

// The collider's slot_ is the index of its entry in entries_, so whatever moves an entry must
// update slot_ as well.
struct Physics::Entry {
  Collider* collider;
  const Object* object;
  Vec3 min{0}, max{0};
  bool movable = false;  // has a Body on its object or an ancestor
  bool changed = false;  // since the last fixed step
  bool isTrigger = false;

  // The values from which the bounds were computed, to detect changes.
  bool known = false;
  std::uint32_t placement = 0;
  ColliderShape shape{};
  Vec3 centre{0}, size{0};
  float radius = 0, height = 0;
  const TriangleMesh* mesh = nullptr;

  // Compares only the object's placement, not the collider's own fields, which refresh() checks
  // separately. This makes it a cheap test for the many entries that stand still.
  bool isUpToDate() const { return known && placement == object->placementVersion(); }
  void refresh() {
    Collider& now = *collider;
    if (isUpToDate() && radius == now.radius && centre == now.centre && size == now.size && height == now.height &&
        shape == now.shape && mesh == now.triangles()) {
      return;
    }
    const Shape placed = now.worldShape();
    const Vec3 extent = placed.extent();
    min = placed.centre - extent;
    max = placed.centre + extent;
    known = changed = true;
    // `movable` is also updated if the object gets a new parent, because that changes placementVersion().
    movable = object->getInParents<Body>() != nullptr;
    placement = object->placementVersion();
    radius = now.radius, centre = now.centre, size = now.size, height = now.height, shape = now.shape;
    mesh = now.triangles();
  }
  bool touches(const Entry& other) const {
    // The comparisons are inclusive, so bounds that only share a face count as touching.
    return min.x <= other.max.x && max.x >= other.min.x && min.z <= other.max.z && max.z >= other.min.z &&
           min.y <= other.max.y && max.y >= other.min.y;
  }
};

namespace {

using TriggerEvent = void (TriggerListener::*)(Collider&);

// A listener may deactivate a collider or change the component list. Both colliders and the list's
// size are therefore checked again before each component, and the loop uses an index because an
// iterator could become invalid.
void notify(const Ref<Collider>& listener, const Ref<Collider>& other, TriggerEvent event) {
  const auto present = [&] {
    return listener && other && listener->isActiveAndEnabled() && other->isActiveAndEnabled();
  };
  for (std::size_t i = 0; present() && i < listener->object().components().size(); ++i) {
    Component& component = *listener->object().components()[i];
    if (!component.isActiveAndEnabled()) continue;
    if (auto* receiver = dynamic_cast<TriggerListener*>(&component))
      runGuarded("trigger", [&] { (receiver->*event)(*other); });
  }
}

void notifyBoth(const Ref<Collider>& trigger, const Ref<Collider>& other, TriggerEvent event) {
  notify(trigger, other, event);
  notify(other, trigger, event);
}

}  // namespace

// Gives contacts the same order in every step, which the set operations in step() rely on.
bool Physics::Contact::operator<(const Contact& contact) const {
  return std::pair(trigger.handle(), other.handle()) < std::pair(contact.trigger.handle(), contact.other.handle());
}

Physics::Physics() = default;
Physics::~Physics() = default;

void Physics::add(Collider& collider) {
  collider.slot_ = static_cast<int>(entries_.size());
  entries_.push_back({&collider, &collider.object()});
}

void Physics::remove(Collider& collider) {
  // findContacts() looks up entries through the colliders of the old contacts, so no contact may
  // outlive its entry. This also means that no exit event follows.
  std::erase_if(contacts_, [&](const Contact& c) { return c.trigger == &collider || c.other == &collider; });
  Entry& place = entries_[collider.slot_];
  // Fills the gap with the last entry instead of shifting the others. If slot 1 of 4 is removed,
  // the entry from slot 3 moves to slot 1 and its collider's slot_ becomes 1. Removing the last
  // entry just copies it onto itself.
  place = entries_.back();
  place.collider->slot_ = collider.slot_;
  entries_.pop_back();
}

void Physics::add(Body& body) {
  bodies_.add(body);
  // The new body can make these colliders movable, but their placement hasn't changed. Clearing
  // `known` forces the next refresh() to look for a body again. Inactive colliders are skipped
  // because they have no valid slot.
  for (const Collider* collider : body.object().getAllInChildren<Collider>()) {
    if (collider->isActiveAndEnabled()) entries_[collider->slot_].known = false;
  }
}

void Physics::remove(Body& body) { bodies_.remove(body); }

template <class Visit>
void Physics::forEachHit(const Ray& ray, float maxDistance, std::uint32_t layers, Visit visit) const {
  // `visit` returns the distance limit for the remaining colliders: raycast() lowers it to the
  // latest hit, raycastAll() leaves it as it is.
  const Vec3 inverse = 1.0f / ray.direction;
  for (Entry& entry : entries_) {
    // The shift binds tighter than `&`, so this tests the bit whose number is the object's layer.
    if (!(layers >> entry.object->layer & 1)) continue;
    entry.refresh();
    if (!rayHitsBounds(ray.origin, inverse, entry.min, entry.max, maxDistance)) continue;
    if (const std::optional<RayHit> hit = entry.collider->hit(ray, maxDistance)) maxDistance = visit(*hit);
  }
}

std::optional<RayHit> Physics::raycast(const Ray& ray, float maxDistance, std::uint32_t layers) const {
  std::optional<RayHit> nearest;
  forEachHit(ray, maxDistance, layers, [&](const RayHit& hit) {
    nearest = hit;
    return hit.distance;
  });
  return nearest;
}

std::vector<RayHit> Physics::raycastAll(const Ray& ray, float maxDistance, std::uint32_t layers) const {
  std::vector<RayHit> hits;
  forEachHit(ray, maxDistance, layers, [&](const RayHit& hit) {
    hits.push_back(hit);
    return maxDistance;
  });
  // Hits at equal distances keep the order of entries_.
  std::stable_sort(hits.begin(), hits.end(), [](const RayHit& a, const RayHit& b) { return a.distance < b.distance; });
  return hits;
}

void Physics::step() {
  // Bodies move first, so that the events match the positions at the end of the step.
  for (Body* body : bodies_.all()) body->step(Time::FixedStep, gravity);

  // Both lists are local copies. Listeners may remove colliders, which edits contacts_ while the
  // loops below are still running.
  const std::vector<Contact> before = contacts_, now = findContacts();
  contacts_ = now;
  std::vector<Contact> left, entered, stayed;
  // With contacts A and B before and B and C now, A has left, C has entered and B has stayed. A
  // new contact therefore gets its first stay event in the next step.
  std::set_difference(before.begin(), before.end(), now.begin(), now.end(), std::back_inserter(left));
  std::set_difference(now.begin(), now.end(), before.begin(), before.end(), std::back_inserter(entered));
  std::set_intersection(now.begin(), now.end(), before.begin(), before.end(), std::back_inserter(stayed));
  for (const Contact& contact : left) notifyBoth(contact.trigger, contact.other, &TriggerListener::onTriggerExit);
  for (const Contact& contact : entered) notifyBoth(contact.trigger, contact.other, &TriggerListener::onTriggerEnter);
  for (const Contact& contact : stayed) notifyBoth(contact.trigger, contact.other, &TriggerListener::onTriggerStay);
}

// Only checks pairs in which a collider has changed since the last step.
std::vector<Physics::Contact> Physics::findContacts() {
  // Reused to avoid allocations.
  static thread_local std::vector<Entry*> triggers, movers, movedMovers;
  // The lists still hold pointers from the last call, and entries_ may have been reallocated
  // since.
  for (std::vector<Entry*>* list : {&triggers, &movers, &movedMovers}) list->clear();
  for (Entry& entry : entries_) {
    // refresh() doesn't compare isTrigger, so a switch is marked as a change here.
    if (entry.isTrigger != entry.collider->isTrigger) {
      entry.isTrigger = !entry.isTrigger;
      entry.changed = true;
    }
    // A collider that is neither a trigger nor movable can't be part of a contact as `other`. It
    // is still refreshed after its placement changes, because a new parent may have made it
    // movable.
    if (!entry.isTrigger && !entry.movable && entry.isUpToDate()) continue;
    entry.refresh();
    if (entry.isTrigger) triggers.push_back(&entry);
    if (entry.movable) movers.push_back(&entry);
    if (entry.movable && entry.changed) movedMovers.push_back(&entry);
  }
  std::vector<Contact> found;
  // A pair in which neither side changed keeps its result. The loops below only test pairs with a
  // changed side, so no contact is added twice.
  for (const Contact& contact : contacts_) {
    const Entry &trigger = entries_[contact.trigger->slot_], &other = entries_[contact.other->slot_];
    if (!trigger.changed && !other.changed) found.push_back(contact);
  }
  const auto checkPair = [&](Entry& trigger, Entry& other) {
    if (&trigger == &other || !trigger.touches(other)) return;
    // If both are triggers that detect each other, report the contact once.
    if (other.isTrigger && trigger.movable && &other < &trigger) return;
    // The exact test comes last because it has to build both world shapes.
    if (overlap(trigger.collider->worldShape(), other.collider->worldShape())) {
      found.push_back({trigger.collider, other.collider});
    }
  };
  for (Entry* trigger : triggers) {
    // A changed trigger must be tested against all movable colliders, an unchanged one only
    // against those that changed.
    for (Entry* other : trigger->changed ? movers : movedMovers) checkPair(*trigger, *other);
  }
  for (Entry* trigger : triggers) trigger->changed = false;
  for (Entry* mover : movers) mover->changed = false;
  std::sort(found.begin(), found.end());
  return found;
}

void stepPhysics(World& world) { world.service<Physics>().step(); }

}  // namespace talvora
