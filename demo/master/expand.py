"""Writes out what the tables say in short: curves of experience, one voice an artist, one trade a card."""
import json

from tablefile import Cell, Row, TableError
from voices import read_voices

LEVELS = ("level_1", "level_2", "level_3", "level_4")
CHARTS = ("easy", "normal", "hard", "extrahard")
RARITIES = {"R": 0, "SR": 1}
SKILL_LEVELS = 10
HIDDEN_RARITY = 9  # has no card ranks, which keeps a card out of the library

# The first-run live is played with these cards; they borrow pictures and skills of cards that exist.
FIRST_LIVE_CARDS = {
    "CRD_TUT_C01_R01_001": "card_001",
    "CRD_TUT_C02_R01_001": "card_005",
    "CRD_TUT_C03_R01_001": "card_009",
    "CRD_U04_C04_R01_001": "card_037",
}
FIRST_LIVE_SONG = ("MUSIC_TUT_001", "m001")


def expand(tables, demo, content):
    art = json.loads((demo / "artists/cast/artists.json").read_text("utf-8"))
    cards = read_list(demo / "artists/photographs/cards.json")
    expand_artists(tables, art, cards)
    expand_cards(tables, art, cards)
    expand_orders(tables, art)
    expand_music(tables, {song["id"]: song for song in read_list(demo / "music/songs.json")}, content)
    expand_draws(tables)
    expand_trades(tables)


def read_list(path):
    """Its texts know where they were written, as those of tables do."""
    try:
        rows = json.loads(path.read_text("utf-8"))
    except json.JSONDecodeError as fault:
        raise TableError(f"{path.name}:{fault.lineno}: {fault.msg}") from None
    return [Row({key: Cell(value, f"{path.name}: {row['id']}: {key}") if isinstance(value, str) else value
                 for key, value in row.items()}, f"{path.name}: {row['id']}") for row in rows]


def add(tables, table, /, **values):
    """The row's first cell from a table tells where it comes from."""
    places = (value.place for value in values.values() if isinstance(value, Cell))
    tables.setdefault(table, []).append(Row(values, next(places, f"{table} made by the build")))


def expand_artists(tables, art, cards):
    artists = {artist["id"]: artist for artist in art["artists"]}
    profiles = {row["id"]: row for row in tables["characters"]}
    for id in profiles:
        id.look_up(artists, "demo/artists/cast/artists.json")
    if missing := set(artists) - set(profiles):
        raise TableError(f"characters.table lacks {sorted(missing)} of demo/artists/cast/artists.json")
    for unit in art["units"]:
        add(tables, "units", id=unit["id"], name=unit["name"])
    for kind in art["types"]:
        add(tables, "cardTypes", id=f"type_{kind['id']}", type=kind["id"], image_no=kind["image_no"])
    for row in tables.pop("rankCurve"):
        add(tables, "characterRanks", group_id="artist", **row)
    rewards, voices = tables.pop("rankRewards"), tables.pop("voiceLines")
    owned = {row["object_id"] for row in tables["start"]}

    for number, (id, artist) in enumerate(artists.items(), 1):
        own = [card for card in cards if card["character"] == id]
        stars = [card["id"] for card in own if card["rarity"] == "SR"]
        lent = [card["id"] for card in own if card["rarity"] == "R" and card["id"] not in owned]
        if not lent or len(stars) < sum(voice["comes_with"] == "card" for voice in voices):
            raise TableError(f"{artist['name']} lacks cards in demo/artists/photographs/cards.json: an R that no player begins with, "
                             "or an SR for each voice that comes with one")
        profiles[id].update(name=artist["name"], rank_id="artist", rank_reward_id=f"rewards_{id}",
                            status_base_id="bonus_base", status_rank_id="bonus_rank", sort_order=number,
                            tutorial_card_id=lent[0])
        add(tables, "characterUnits", group_id=artist["unit"], character_id=id, unit_id=artist["unit"])
        for reward in rewards:
            add(tables, "characterRankRewards", group_id=f"rewards_{id}",
                **{column: Cell(value.replace("{artist}", id), value.place) for column, value in reward.items()})
        for voice in voices:
            card = stars.pop(0) if voice["comes_with"] == "card" else ""
            add(tables, "characterVoices", id=f"{id}_{voice['id']}", character_id=id, card_id=card,
                title=voice["title"], unlock=voice["unlock"], cue=voice["cue"], comes_with=voice["comes_with"])
        add(tables, "titles", id=f"title_{id}", category="character", sort=100 + number,
            icon_id=f"pictures/title/{id}", name=f"{artist['name']}'s Biggest Fan",
            description="They know your name by now.", way_of_getting=f"Reach artist rank 15 with {artist['name']}.")

    for guest in tables.pop("guests"):
        add(tables, "characterUnits", group_id=guest["unit"], character_id=guest["artist"], unit_id=guest["unit"])


def expand_cards(tables, art, cards):
    units = {artist["id"]: artist["unit"] for artist in art["artists"]}
    voices = {voice["card_id"]: voice["id"] for voice in tables["characterVoices"] if voice["card_id"]}
    calls = read_voices()[1]
    for artist in art["artists"]:
        if f"vo_{artist['id']}" not in calls:
            raise TableError(f"{artist['name']} says nothing: demo/sounds/voices.txt lacks [vo_{artist['id']}]")
    said = {card: calls[f"vo_{artist}"][call].words for card, (artist, call) in
            ((card, voice.split("_")) for card, voice in voices.items())}
    kinds = tables.pop("skillKinds")
    for kind in kinds:
        expand_skill(tables, kind)
    types = {kind["id"]: kind for kind in art["types"]}
    for row in tables.pop("cardPowers"):
        row["type"].look_up(types, "demo/artists/cast/artists.json")
        name = f"{row['type']}_{int(row['rarity'])}"
        powers = ("performance", "stamina", "technique")
        add(tables, "cardStatuses", id=name, **{power: row[power] for power in powers})
        add(tables, "cardStatuses", id=f"{name}_up", **{power: row[f"{power}_up"] for power in powers})
    for rarity in RARITIES.values():
        top = max(int(row["max_level"]) for row in tables["cardRanks"] if int(row["rarity"]) == rarity)
        for level in range(1, top + 1):  # each level asks a little more than the one before
            add(tables, "cardLevels", group_id=f"card_{rarity}", level=level,
                exp=round((40 + 20 * rarity) * (level - 1) ** 1.7 / 10) * 10)
    for level in range(1, SKILL_LEVELS + 1):
        add(tables, "skillLevels", group_id="skill", level=level, exp=10 * (level - 1) * level)

    def add_card(id, card, rarity, skill, number):
        add(tables, "cards", id=id, character_id=card["character"],
            unit_id=card["character"].look_up(units, "demo/artists/cast/artists.json"), name=card["title"],
            rarity=rarity if id == card["id"] else HIDDEN_RARITY, type=card["type"],
            level_id=f"card_{rarity}", status_base_id=f"{card['type']}_{rarity}",
            status_level_id=f"{card['type']}_{rarity}_up", skill_id=skill["id"], skill_level_id="skill",
            sort_order=number, unlock_voice_id=voices.get(id, ""), picture=f"pictures/card/{card['id']}", face=card["face"],
            way_of_getting="Appears in draws." if rarity else "Appears in draws and in the R piece exchange.",
            line_of_gacha=said.get(id, ""))

    skills = {}
    for number, card in enumerate(cards, 1):
        rarity = card["rarity"].look_up(RARITIES, "the game")
        card["type"].look_up(types, "demo/artists/cast/artists.json")
        fitting = [kind for kind in kinds if int(kind["rarity"]) == rarity]
        skills[card["id"]] = fitting[number % len(fitting)]
        add_card(card["id"], card, rarity, skills[card["id"]], number)
    for id, model in FIRST_LIVE_CARDS.items():
        card = next(card for card in cards if card["id"] == model)
        add_card(id, card, RARITIES[card["rarity"]], skills[model], 1000)


def expand_skill(tables, kind):
    add(tables, "skills", id=kind["id"], name=kind["name"], status_id=kind["id"])

    def between(column, level):
        low, high = kind[column], kind[f"{column}_10"]
        return round(float(low) + (float(high) - float(low)) * (level - 1) / (SKILL_LEVELS - 1), 3) if low else 0

    for level in range(1, SKILL_LEVELS + 1):
        add(tables, "skillStatuses", group_id=kind["id"], level=level, duration=round(between("duration", level), 1),
            condition=kind["condition"], value1=kind["value1"], score_mul=round(between("score_mul", level), 2),
            life_add=round(between("life_add", level)), evaluation_boost=kind["evaluation_boost"],
            status_text_s=kind["short"], status_text_l=kind["long"])


def read_steps(text):
    """[(times, experience)] of "1:30 5:60"."""
    return [(int(target), int(exp)) for target, exp in (step.split(":") for step in text.split())]


def expand_orders(tables, art):
    for order in tables.pop("orders"):
        for artist in art["artists"]:
            id = f"order_{artist['id']}_{order['id']}"
            add(tables, "characterOrders", id=id, character_id=artist["id"],
                **{column: order[column] for column in ("name", "scene_id", "type", "sort", "counts", "category")})
            for target, exp in order["steps"].read(read_steps):
                add(tables, "characterOrderRewards", id=f"{id}_{target}", character_order_id=id, target=target,
                    reward_type="characterExp", reward_count=exp)


def expand_music(tables, songs, content):
    unlock = {row["level"]: row["score"] for row in tables.pop("unlockScores")}
    rewards = tables.pop("songRewards")

    def add_song(id, song, row, chart_of):
        for reward in rewards:
            level = f"_{reward['level']}" if reward["level"] else ""
            add(tables, "musicMissionRewards", id=f"{id}{level}_{reward['mission']}", type=reward["type"],
                object_id=reward["object_id"], count=reward["count"])
        add(tables, "music", id=id, name=song["title"], unit_id=song["unit"],
            lyrics=song["lyrics"], composition=song["composition"], arrangement=song["arrangement"], chart=chart_of,
            open_at=row.get("open_at", ""), close_at=row.get("close_at", ""), new_at=row.get("new_at", ""),
            balloon_text=row.get("balloon_text", ""), balloon_close_at=row.get("balloon_close_at", ""),
            sort=row["sort"], **{f"rank_{rank}_mission_id": f"{id}_rank{rank.upper()}" for rank in "cbas"})
        for level, chart in zip(LEVELS, CHARTS):
            file = content / f"stages/Stage_{chart_of}_{chart}.json"
            if not file.exists():
                raise TableError(f"{row.place}: {id} has no chart demo/stages/{file.stem}.chart")
            stage = json.loads(file.read_text("utf-8"))
            add(tables, "musicLevels", id=f"{id}_{level}", music_id=id, level=level,
                music_level=row.get("music_level", stage["level"]),
                locked="1" if level in unlock else "", unlock_score=unlock.get(level, 0),
                max_combo=stage["noteCount"],
                **{f"combo{step}_mission_id": f"{id}_{level}_combo{step}" for step in range(1, 5)})

    for row in tables.pop("songs"):
        add_song(row["id"], row["id"].look_up(songs, "demo/music/songs.json"), row, row["id"])
    id, model = FIRST_LIVE_SONG
    add_song(id, songs[model], {"sort": 99, "close_at": "2020-01-01", "music_level": 1}, model)


def expand_draws(tables):
    stars = {card["id"]: card["rarity"] for card in tables["cards"] if card["rarity"] != HIDDEN_RARITY}
    owned = {row["object_id"] for row in tables["start"]}
    for draw in tables["gachas"]:
        featured = draw["featured"].split()
        known = owned if draw["type"] == "tutorial" else ()  # the first draw has something new for everybody
        for rarity in sorted(set(stars.values()), reverse=True):
            pool = f"{draw['id']}_{rarity}"
            add(tables, "gachaRarities", group_id=draw["id"], gacha_id=draw["id"], rarity=rarity, gacha_reward_id=pool)
            for card, of in stars.items():
                if of == rarity and card not in known:
                    order = featured.index(card) + 1 if card in featured else 0
                    add(tables, "gachaRewards", group_id=pool, object_id=card, special_card_order=order)


def expand_trades(tables):
    for product in tables["exchangeProducts"]:
        product["group_id"] = product["exchange_product_id"]
    for rarity, name, price, pieces in ((1, "SR", 2, 10), (0, "R", 1, 10)):
        cards = [card for card in tables["cards"] if card["rarity"] == rarity]
        for number, card in enumerate(cards, 1):
            id = f"EXCHANGE_PIECE_{name}_{number:04}"
            add(tables, "exchangeProducts", group_id=id, exchange_product_id=id, step=0,
                exchange_id=f"EXCHANGE_PIECE_{name}", sort=number, need_count=price, exchange_limit_count=50,
                type="piece", object_id=card["id"], count=pieces)
