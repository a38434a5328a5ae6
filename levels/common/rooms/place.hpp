// A place is where the player does something: the view of a room, a zone, the close-up of an item. It is made of rows,
// and each row ties itself to its place with what is offered here. Names that follow from the place are derived here.
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "levels/common/help/hints.hpp"
#include "levels/common/rooms/states.hpp"
#include "platform/time/act.hpp"

class Place;

// Any struct with `void Bind(Place&) const`. It lives as long as its place.
class Row {
 public:
  template <class Kind>
  requires requires(const Kind& row, Place& place) { row.Bind(place); }
  Row(Kind row) : bind_([row = std::make_shared<const Kind>(std::move(row))](Place& place) { row->Bind(place); }) {}
  void operator()(Place& place) const { bind_(place); }

 private:
  std::function<void(Place&)> bind_;
};
using Rows = std::vector<Row>;

using Show = std::function<Act()>;  // something that the player sees, once

// What holds once an event is done. Every row has these, under the same names.
struct Changes {
  States everywhere{};  // the bar and whatever else is always there
  States room{};        // the room's view
  States outer{};       // the zone around the row's zone
  States here{};        // the row's own place
};

// How an event comes about. Every row has these too, as far as it needs them.
struct Deed {
  std::string event;
  std::string sound{};
  Show play{};      // under the lock
  Show watch{};     // after that: a film or a talk, which holds the input itself
  Callback then{};  // when the event is done and its changes are made
};
Act Perform(Deed deed);

// The moments of a place, for what no other row says.
struct Hooks {
  Callback PreOpen{}, Open{}, PreClose{}, Close{};
  void Bind(Place& place) const;
};

// Heard while its place is on screen, with that of the places around it.
struct Ambience {
  std::string sound;
  std::vector<std::string> needs{};      // from these events on ...
  std::string until{};                   // ... up to this one
  std::vector<std::string> until_all{};  // ... or to the last of these
  double fade = 1;
  void Bind(Place& place) const;
};

// What only moves, outside obj_<room>_anim. In the performance mode it rests; an animation can still fade.
struct Idlers {
  std::vector<std::string> objects;
  void Bind(Place& place) const;
};

class Place {
 public:
  explicit Place(std::string scope, Place* outer = nullptr) : scope_(std::move(scope)), outer_(outer) {
    HoldBack(scope_);
  }
  virtual ~Place() = default;
  void Add(const Rows& rows);
  Place& Add(std::unique_ptr<Place> inner);

  // For rows
  const std::string& Scope() const { return scope_; }  // "zz_pelican", "rm_shore", "inv_lamp"
  std::string Name() const;                            // "pelican"
  Place& Outermost() { return outer_ ? outer_->Outermost() : *this; }
  std::string Object(std::string_view prefix, std::string_view rest) const;  // ("spr", "map"): spr_pelican_map
  virtual std::string Comment(std::string_view rest) const { return Object("bbt", rest); }

  HintRow& Hint(const std::string& event, HintRow::Type type) const;
  void HappensHere(const std::string& event) const;  // else the start stops: the story's table has it elsewhere
  void Follow(const std::string& event, Changes changes);
  void Listen(const std::string& event, Callback handler) const;  // it runs when this place is on screen
  virtual void Counts(const std::string&) {}                      // the place isn't used up before this event
  void OnDrop(std::function<bool(std::string_view operation)> use);
  void WhenOpen(const std::vector<std::string>& needs, Callback handler);  // each time that it is, with these done

  bool IsOpen() const { return phase_ == Phase::open; }
  virtual bool IsOnTop() const = 0;  // no zone or close-up lies over it
  virtual bool IsHit(std::string_view item, std::string_view target) const = 0;
  virtual bool LiesBehind(std::string_view) const { return false; }  // the gate on which this item was dropped
  virtual bool OpenFor(std::string_view) { return false; }           // if so, that gate opens
  void OpenWayTo(std::string_view target, std::string_view item);
  virtual HintRow WayHere() const = 0;
  void PlayAmbience();  // what is to be heard now

  // For whoever shows it
  void PreOpen();
  void Open();
  void PreClose();
  void Close();
  bool Use(std::string_view operation);

 protected:
  Place* Outer() const { return outer_; }
  virtual bool HasOwnAmbience() const { return true; }
  void HoldBack(const std::string& holder);  // what can be pressed in it only after="an event" (shared/elements.xml)

 private:
  friend Hooks;
  friend Ambience;
  enum class Phase { away, coming, open, going };
  void Call(Callback Hooks::*moment) const;
  void CollectAmbience(std::vector<const Ambience*>& heard) const;

  std::string scope_;
  Place* outer_;
  Phase phase_ = Phase::away;
  Rows rows_;
  std::vector<std::unique_ptr<Place>> inner_;
  std::vector<Hooks> hooks_;
  std::vector<Ambience> ambience_;
  std::vector<std::function<bool(std::string_view)>> drops_;  // those of all places inside it, too
};

// A name that a row may give, and that is derived if it doesn't.
inline std::string Or(const std::string& own, std::string derived) { return own.empty() ? derived : own; }
