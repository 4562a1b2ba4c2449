// A kind of setting sheet whose rows are found by a key. Of two rows with one key the first counts, across chapters, too.
//
// A row type is an AdvSettingDataBase, made from its key and the row.
#pragma once

#include "game/story/files/IAssetFile.h"
#include "game/story/sheets/AdvParserUtil.h"
#include "game/story/sheets/AdvSettingBase.h"
#include "game/story/sheets/NamedList.h"

namespace game {

class AdvSettingDataBase : public IAssetFileSettingData {
  public:
    AdvSettingDataBase(std::string key, const StringGridRow* row) : _key(std::move(key)), _row(row) {}
    std::string_view Key() const override { return _key; }
    const StringGridRow* RowData() const override { return _row; }

  private:
    std::string _key;
    const StringGridRow* _row;
};

template <class T>
class AdvSettingDictionary : public AdvSettingBase {
  public:
    void ParseGrid(const StringGrid& sheet) override {
        T* last = nullptr;
        bool isLeftOut = false;  // the row above: what belongs to it goes with it
        for (const StringGridRow& row : sheet.Rows()) {
            if (row.RowIndex() < sheet.DataTopRow() || row.IsEmptyButForNotes()) continue;
            if ((last || isLeftOut) && IsAlternative(row)) {
                if (!isLeftOut) AddAlternative(*last, row);
                continue;
            }
            T* data = CreateData(last, row);
            isLeftOut = !data;
            if (data) last = data;
        }
    }

    // Pairs of key and row, in the order of the sheets.
    const NamedList<T>& List() const { return _list; }
    const T* FindData(std::string_view key) const { return _list.Find(key); }
    bool Contains(std::string_view key) const { return FindData(key); }

  protected:
    // The column of the key. A row without one is left out.
    virtual std::string ReadKey(const StringGridRow& row) const {
        return row.ParseCell<std::string>(AdvColumnName::Label);
    }
    // A row without a key of its own may belong to the one above it.
    virtual bool IsAlternative(const StringGridRow&) const { return false; }
    virtual void AddAlternative(T& /*last*/, const StringGridRow&) {}
    virtual T* CreateData(T* /*last*/, const StringGridRow& row) { return AddData(ReadKey(row), row); }

    T* AddData(std::string key, const StringGridRow& row) {
        if (key.empty()) return nullptr;
        T* data = _list.Add(key, key, row);
        if (!data) row.LogError(ColorCodeUtil::ColorTag(key, Color::Hex(0xFF0000)) + "  is already contains");
        return data;
    }

    NamedList<T> _list;
};

// One whose rows are called by labels: "*Calm".
template <class T>
class AdvLabelSetting : public AdvSettingDictionary<T> {
    std::string ReadKey(const StringGridRow& row) const override {
        return AdvParserUtil::ParseScenarioLabel(row, AdvColumnName::Label);
    }
};

}  // namespace game
