// Documents in named collections, which can be watched. Players write only what the service lists (AllWritable in
// local/LocalDocuments.cpp), and read what is theirs or open to all.
#pragma once

#include "engine/data/JsonValue.h"
#include "services/Call.h"

namespace Tovalen {

// `Json` is an object with one member a field: FromJson reads it into a record or a JsonValue.
struct Document {
  std::string Id;
  std::string Json;
};

struct DocumentQuery {
  enum Test { IsOneOf, IsAbove, IsAtMost, Contains };  // the last: the field is a list that holds one of the values
  struct Condition {
    std::string Field;  // empty: the document's id
    std::vector<JsonValue> Values;
    DocumentQuery::Test Test = IsOneOf;  // {"No", {12}, DocumentQuery::IsAbove}
  };

  std::string Collection;
  std::vector<Condition> Where;  // all of them hold
  std::string OrderBy;  // a field, ascending; none: in the order of writing
};

// Watches a document for as long as it is kept.
class [[nodiscard]] DocumentListener {
 public:
  DocumentListener() = default;
  explicit DocumentListener(std::shared_ptr<void> registration) : registration(std::move(registration)) {}
  void Stop() { registration.reset(); }

 private:
  std::shared_ptr<void> registration;
};

class DocumentStore {
 public:
  virtual ~DocumentStore() = default;

  virtual Call<Document> Get(std::string_view collection, std::string_view id) = 0;
  virtual Call<Done> Set(std::string_view collection, std::string_view id, std::string_view json) = 0;  // all of it
  virtual Call<Done> UpdateField(std::string_view collection, std::string_view id, std::string_view field,
                                 const JsonValue& value) = 0;  // absent when there is no such document
  virtual Call<std::vector<Document>> Query(const DocumentQuery& query) = 0;

  // Tells how the document stands, soon and then after each change, also the game's own. Absent is a state like others.
  using Snapshot = std::function<void(const Answer<Document>& document)>;
  virtual DocumentListener Listen(std::string_view collection, std::string_view id, Snapshot onSnapshot) = 0;
};

}  // namespace Tovalen
