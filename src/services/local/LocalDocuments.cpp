#include "engine/Log.h"
#include "engine/data/Record.h"
#include "engine/loop/FrameTime.h"
#include "services/DocumentStore.h"
#include "services/local/Inhabitants.h"
#include "services/local/LocalServices.h"

namespace Tovalen {

namespace {

constexpr double SecondsBetweenDocumentLooks = 1;  // at the watched documents, which another process may have changed

std::string_view WithoutServer(std::string_view collection) {
  return collection.substr(0, collection.find('@'));
}

// What everybody may read. All other documents are for the player to whom they belong.
bool IsOpenToAll(std::string_view collection) {
  static const std::set<std::string_view> open{"ServerList",  "ServerListMeta",   "ServerNotice",        "PostBoxMeta",
                                               "PostBoxPost", "PostBoxGroupPost", "PlayerBattleSnapshot"};
  return open.contains(WithoutServer(collection));
}

constexpr size_t LongestDocument = 1'000'000;  // bytes

// All that players may write, each his own: whole documents, or one value in a letter that he got.
struct Writable {
  std::string_view Collection;
  std::string_view Field;  // empty: all of it
  std::string_view Json;
};
constexpr Writable AllWritable[] = {
    {"UserLogin"},
    {"TotalPlayerInfo"},
    {"Backup"},
    {"PlayerBattleSnapshot"},
    {"PostBoxPrivate", "Get", "true"},  // claimed, for good
};

void CheckWritable(std::string_view collection, std::string_view field, std::string_view json) {
  const auto row = std::ranges::find(AllWritable, WithoutServer(collection), &Writable::Collection);
  const bool isListed =
      row != std::end(AllWritable) && (row->Field.empty() || (row->Field == field && row->Json == json));
  if (!isListed) throw ServiceError::Of(0, "players may not write " + std::string(collection));
  if (json.size() > LongestDocument) throw ServiceError::Of(ServiceError::InvalidParams, "the document is too long");
}

std::string NameOf(std::string_view collection, std::string_view id) {
  return std::string(collection) + "/" + std::string(id);
}

struct Listener {
  std::string Collection;
  std::string Id;
  DocumentStore::Snapshot OnSnapshot;
  bool IsTold = false;
  std::optional<std::string> Json;  // as it was told
};

void Tell(const Listener& listener, const Answer<Document>& snapshot) {
  try {
    listener.OnSnapshot(snapshot);
  } catch (const std::exception& error) {
    Log::Error("the listener of " + NameOf(listener.Collection, listener.Id) + " failed: " + error.what());
  }
}

class LocalDocuments : public DocumentStore {
 public:
  explicit LocalDocuments(LocalServer& server) : server(server), data(server.Data) {
    server.Stepped.Add({this, &LocalDocuments::LookAfterListeners});
  }

  Call<Document> Get(std::string_view collection, std::string_view id) override {
    return server.Run<Document>("GetDocument", NameOf(collection, id), [&] { return Read(collection, id); });
  }

  Call<Done> Set(std::string_view collection, std::string_view id, std::string_view json) override {
    return server.Run<Done>("SetDocument", NameOf(collection, id), [&] {
      CheckWritable(collection, "", json);
      CheckOwner(collection, id, "");
      data.Run(
          "INSERT INTO document(collection, id, json) VALUES(?1, ?2, json(?3))"
          " ON CONFLICT(collection, id) DO UPDATE SET json = excluded.json",
          {collection, id, json});
      nextLook = 0;
    });
  }

  Call<Done> UpdateField(std::string_view collection, std::string_view id, std::string_view field,
                         const JsonValue& value) override {
    return server.Run<Done>("UpdateDocument", NameOf(collection, id), [&]() -> std::optional<Done> {
      const std::string text = ToJson(value);
      CheckWritable(collection, field, text);
      const std::optional<std::string> user =
          data.Text("SELECT json ->> 'User' FROM document WHERE collection = ?1 AND id = ?2", {collection, id});
      if (!user) return std::nullopt;
      CheckOwner(collection, id, *user);
      data.Run(
          "UPDATE document SET json = json_set(json, '$.\"' || ?3 || '\"', json(?4)) WHERE collection = ?1 AND id = ?2",
          {collection, id, field, text});
      nextLook = 0;
      return Done();
    });
  }

  Call<std::vector<Document>> Query(const DocumentQuery& query) override {
    using Documents = std::vector<Document>;
    return server.Run<Documents>("QueryDocuments", query.Collection, [&] {
      server.LoggedInPlayer();
      std::string sql = "SELECT id, json, json ->> 'User' FROM document WHERE collection = ?1";
      std::deque<std::string> texts;  // whose places don't move
      std::vector<Database::Value> values{query.Collection};
      const auto place = [&](std::string text) {
        values.emplace_back(texts.emplace_back(std::move(text)));
        return "?" + std::to_string(values.size());
      };
      for (const DocumentQuery::Condition& condition : query.Where) {
        const std::string values = "(SELECT value FROM json_each(" + place(ToJson(condition.Values)) + "))";
        const std::string name = condition.Field.empty() ? "" : place(condition.Field);
        const std::string field = name.empty() ? "id" : "json ->> " + name;
        if (condition.Test == DocumentQuery::IsOneOf) sql += " AND " + field + " IN " + values;
        if (condition.Test == DocumentQuery::IsAbove) sql += " AND " + field + " > " + values;
        if (condition.Test == DocumentQuery::IsAtMost) sql += " AND " + field + " <= " + values;
        if (condition.Test == DocumentQuery::Contains) {
          sql += " AND EXISTS (SELECT 1 FROM json_each(document.json -> " + name + ") WHERE value IN " + values + ")";
        }
      }
      sql += " ORDER BY ";
      if (!query.OrderBy.empty()) sql += "json ->> " + place(query.OrderBy) + ", ";
      sql += "no";

      std::optional<Documents> found(std::in_place);
      Database::Rows rows = data.Query(sql, values);
      while (rows.Next()) {
        if (IsOpenToAll(query.Collection) || IsOwn(rows.Text(0), rows.Text(2))) {
          found->push_back({rows.Text(0), rows.Text(1)});
        }
      }
      for (const DocumentQuery::Condition& condition : query.Where) {
        if (!condition.Field.empty() || condition.Test != DocumentQuery::IsOneOf) continue;
        for (const JsonValue& id : condition.Values) {
          if (std::optional<Document> known = OfInhabitant(query.Collection, id.AsText())) found->push_back(*known);
        }
      }
      return found;
    });
  }

  DocumentListener Listen(std::string_view collection, std::string_view id, Snapshot onSnapshot) override {
    const auto listener = std::make_shared<Listener>();
    listener->Collection = collection;
    listener->Id = id;
    listener->OnSnapshot = std::move(onSnapshot);

    const Fault fate = server.Begin("ListenDocument", NameOf(collection, id));
    Answer<Document> answer;
    server.Try(fate, answer, [&] {
      if (!Read(collection, id) && !IsOpenToAll(collection)) CheckOwner(collection, id, "");  // one may come later
    });
    if (fate.IsLost) return DocumentListener(listener);
    server.Deliver(fate, [this, answer, weak = std::weak_ptr(listener)] {
      const std::shared_ptr<Listener> kept = weak.lock();
      if (!kept) return;
      if (answer.IsError()) return Tell(*kept, answer);
      listeners.push_back(weak);
      nextLook = 0;
      seen.reset();
    });
    return DocumentListener(listener);
  }

 private:
  // A document belongs to the player whose id it bears, alone or before an "@", or to whom it is addressed.
  bool IsOwn(std::string_view id, std::string_view user) const {
    const std::string& me = server.LoggedInPlayer();
    return user == me || id.substr(0, id.find('@')) == me;
  }

  void CheckOwner(std::string_view collection, std::string_view id, std::string_view user) const {
    if (!IsOwn(id, user)) throw ServiceError::Of(0, NameOf(collection, id) + " belongs to somebody else");
  }

  // The inhabitants publish how they fight, as all players do.
  std::optional<Document> OfInhabitant(std::string_view collection, std::string_view id) const {
    const Inhabitant* person = WithoutServer(collection) == "PlayerBattleSnapshot" ? Inhabitants::Find(id) : nullptr;
    if (!person) return std::nullopt;
    return Document{person->PlayFabId, Inhabitants::SnapshotOf(*person, server.Now())};
  }

  std::optional<Document> Read(std::string_view collection, std::string_view id) {
    server.LoggedInPlayer();
    Database::Rows rows =
        data.Query("SELECT json, json ->> 'User' FROM document WHERE collection = ?1 AND id = ?2", {collection, id});
    if (!rows.Next()) return OfInhabitant(collection, id);
    if (!IsOpenToAll(collection)) CheckOwner(collection, id, rows.Text(1));
    return Document{std::string(id), rows.Text(0)};
  }

  void LookAfterListeners() {
    if (listeners.empty() || Time.Real < nextLook) return;
    nextLook = Time.Real + SecondsBetweenDocumentLooks;
    std::erase_if(listeners, [](const std::weak_ptr<Listener>& listener) { return listener.expired(); });
    if (!HasAnythingChanged()) return;
    const std::vector<std::weak_ptr<Listener>> current = listeners;  // a listener may start or stop others
    for (const std::weak_ptr<Listener>& weak : current) {
      if (const std::shared_ptr<Listener> listener = weak.lock()) Look(*listener);
    }
  }

  // False when it can't be told now, either.
  bool HasAnythingChanged() {
    try {
      const Database::Version now = data.GetVersion();
      return std::exchange(seen, now) != now;
    } catch (const std::exception&) {
      return false;
    }
  }

  void Look(Listener& listener) {
    std::optional<std::string> json;
    try {
      json =
          data.Text("SELECT json FROM document WHERE collection = ?1 AND id = ?2", {listener.Collection, listener.Id});
    } catch (const std::exception&) {
      seen.reset();  // it can't be read now, which is no change
      return;
    }
    if (listener.IsTold && listener.Json == json) return;
    listener.IsTold = true;
    listener.Json = json;
    Answer<Document> snapshot;
    snapshot.End = json ? CallEnd::Found : CallEnd::Absent;
    if (json) snapshot.Value = {listener.Id, *json};
    Tell(listener, snapshot);
  }

  LocalServer& server;
  Database& data;
  std::vector<std::weak_ptr<Listener>> listeners;
  double nextLook = 0;
  std::optional<Database::Version> seen;  // by all listeners
};

}  // namespace

std::shared_ptr<DocumentStore> MakeLocalDocuments(LocalServer& server) {
  return std::make_shared<LocalDocuments>(server);
}

}  // namespace Tovalen
