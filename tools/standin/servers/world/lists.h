// What servers send but no table of the client's holds: rules/DOMAIN/server/NAME.tsv, as the recipes write it.
//   for (const ServerRow& goods : ServerList("shops/server/goods")) if (goods.Number("ShopID") == 4) …
#pragma once
#include "engine/lang.h"
#include "net/codec/codec.h"
#include "net/codec/schema.h"

namespace standin {
class ServerRow {
 public:
  explicit ServerRow(Dict<std::string, std::string> cells) : mCells(std::move(cells)) {}
  std::uint32_t Number(const std::string& column) const;   // 0: it has none
  std::string Words(const std::string& column) const;
  // When every column is a field of the message.
  template <class Body>
  Body As() const {
    return Decode<Body>(Encoded(SchemaOf<Body>()));
  }

 private:
  std::string Encoded(const Schema& schema) const;
  Dict<std::string, std::string> mCells;
};
const List<ServerRow>& ServerList(const std::string& name);   // read once; a missing one throws
}
