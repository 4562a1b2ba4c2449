// Tables of the game's world as the server describes it. Rows are looked up in their order; the first
// match counts. They are snapshots: a new document replaces them whole, and rows handed out before stay
// readable.
#pragma once

#include <algorithm>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/core/Fields.h"
#include "game/Game.h"

namespace game {

struct EntityBase {
    std::string id;
    FIELDS(EntityBase, (), id)
};

// Rows that come in groups and have no key of their own.
struct EntityGroupBase {
    std::string group_id;
    FIELDS(EntityGroupBase, (), group_id)
};

template <class Row>
using RowPtr = std::shared_ptr<const Row>;
template <class Row>
using Rows = std::vector<RowPtr<Row>>;

// What both shapes of table share: finding the first or every row that passes a test. Most of it is compiled only in
// MasterTable.cpp, for every kind of row.
template <class Row>
class MasterRows {
  public:
    MasterRows();
    virtual ~MasterRows();

    void SetList(std::vector<Row> rows);
    Rows<Row> GetAll() const;
    size_t Count() const { return _entities->size(); }

  protected:
    // For what a table works out of its rows, after each installation.
    virtual void Initialize() {}

    template <class Test>
    RowPtr<Row> FindFirst(Test test) const {
        const auto found = std::ranges::find_if(*_entities, test);
        return found == _entities->end() ? nullptr : Share(*found);
    }
    template <class Test>
    Rows<Row> FindAll(Test test) const {
        Rows<Row> found;
        for (const Row& row : *_entities)
            if (test(row)) found.push_back(Share(row));
        return found;
    }
    Rows<Row> FindBy(std::string Row::*member, std::string_view value) const;
    // Keys are looked up often and tables are long, so the first look-up makes an index. A table has one key.
    RowPtr<Row> FindByKey(std::string Row::*key, std::string_view value) const;
    RowPtr<Row> Share(const Row& row) const { return {_entities, &row}; }

    std::shared_ptr<std::vector<Row>> _entities;

  private:
    mutable std::unordered_map<std::string_view, size_t> _firstByKey;
};

template <class Row>
class MasterTable : public MasterRows<Row> {
  public:
    using Entity = Row;
    virtual RowPtr<Row> GetById(std::string_view id) const;
};

template <class Row>
class MasterGroupTable : public MasterRows<Row> {
  public:
    using Entity = Row;
    virtual Rows<Row> GetByGroupId(std::string_view groupId) const;
};

// A finder that returns every row whose member equals the argument.
#define ROWS_BY(Finder, Row, member) \
    Rows<Row> Finder(std::string_view value) const { return FindBy(&Row::member, value); }

}  // namespace game
