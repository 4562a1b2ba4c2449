"""Pictures of artists: cards, icons, cut-ins and standing figures."""
from . import figure, items, scenes
from .svg import Sheet, block, light, mix, oval, shade


def look(artist, **changes):
    return {**artist["look"], **changes}


def person(sheet, artist, art, **more):
    person_look = look(artist)
    figure.draw(sheet, person_look, art["dress"], art.get("colours") or person_look["colours"], art["arms"],
                art["mood"], art["turn"],
                art["lean"] * -.8, prop=art.get("prop"), wear=art.get("wear"), **more)


def stance(art):
    """Where the face stands on the card and how large the artist is; "at" in the table moves it."""
    x, y, zoom = art.get("at", (512 - art["turn"] * 26, 470,
                                1.62) if "show" in art else (512 - art["turn"] * 26, 520, 1.95))
    return x, y, zoom


# Where the face moves, around the head's own middle
MOVES = {"blink": block(-98, -18, 196, 84), "talk": block(-36, 68, 72, 58)}


def card(artist, row, view=None, size=(1024, 1536), move=""):
    """The whole card; `view` shows a part of it, so that an icon is always the card's own face. With a `move` only the
    part of the face that looks different then, to be laid over the card."""
    art = row["art"]
    colours = art.get("colours") or artist["look"]["colours"]
    sheet = Sheet(*size, view or (0, 0, 1024, 1536))
    if move:
        x, y, zoom = stance(art)
        place = f"translate({x} {y}) rotate({art['lean']}) scale({zoom}) rotate({art['lean'] * -.8} 0 110)"
        # A mask, not a clip: that would let what lies below show through at its edge.
        shape = sheet.define(f'<mask id="ID" maskUnits="userSpaceOnUse" x="0" y="0" width="1024" height="1536">'
                             f'<path fill="#FFFFFF" d="{MOVES[move]}" transform="{place}"/></mask>')
        sheet.open(f'mask="{shape}"')
    stage = scenes.Stage(sheet, 1024, 1536, colours, row["id"])
    scenes.SCENES[art["scene"]](stage)
    showy = "show" in art
    x, y, zoom = stance(art)
    stage.glow(x, y + 60, 560, "#FFFFFF", .42)
    if showy:
        halo(stage, x, y, colours)
        behind = scenes.Stage(sheet, 1024, 1536, colours, row["id"] + "behind")
        SHOWS[art["show"]](behind, 26, .8)
    sheet.open(f'transform="translate({x} {y}) rotate({art["lean"]}) scale({zoom})"')
    person(sheet, artist, art, talk=move == "talk", blink=move == "blink")
    sheet.close()
    tone = LIGHT.get(art["scene"])
    if tone:
        sheet.add(f'<rect width="1024" height="1536" '
                  f'fill="{sheet.fade([(0, tone[0]), (1, tone[1])], (0, 0, 1, 1))}" opacity=".5" style="mix-blend-mode:soft-light"/>')
    if showy:
        stage.clear = (x, y, 330)
        SHOWS[art["show"]](stage, 16, 1.9)
    edge = mix(shade(colours[0], .45), "#1A1040", .4)
    stage.veil((0, edge, 0), (.74, edge, 0), (1, edge, .55))
    if move:
        sheet.close()
    return sheet


LIGHT = {"sunset": ("#FF9A5A", "#7A3A9A"), "rooftop": ("#FFB07A", "#7A3A8A"), "night": ("#8AA0FF", "#5A2A8A"),
         "rain": ("#9AD0FF", "#2A4A9A"),
         "cafe": ("#FFD08A", "#8A4A2A"), "moon": ("#FFF0C0", "#6A3AB0"), "aurora": ("#A0FFE8", "#2A4AA0"), "neon": ("#FF9AE0", "#3A2AA0"),
         "storm": ("#FFFFFF", "#7A1A2A"), "stage": ("#FFFFFF", "#5A2A8A"), "room": ("#FFD8B0", "#5A3A9A"), "street": ("#FFD0A0", "#5A2A8A")}


def halo(stage, x, y, colours):
    """Rings of light behind the head: the mark of the rarer cards."""
    for r, width, power in ((430, 5, .9), (400, 16, .45), (330, 3, .8)):
        stage.sheet.line(oval(x, y, r), light(colours[2], .35), width, power)
    for i in range(24):
        stage.sheet.add(f'<path d="M0 -452 L5 -476 L0 -{520 if i % 2 else 560} L-5 -476 Z" '
                        f'fill="{light(colours[2], .5)}" opacity=".85" '
                        f'transform="translate({x} {y}) rotate({i * 15})"/>')


# What flies about on the rarer cards: behind the artist small, in front of them large
def show_confetti(s, count, size):
    s.confetti(count * 2, [s.main, s.accent, "#FFFFFF", "#27C4F4"], low=9 * size, high=17 * size)


def show_stars(s, count, size):
    s.sparkles(count, light(s.accent, .6), 10 * size, 26 * size)
    s.dust(count * 2, "#FFFFFF", 4 * size)


def show_petals(s, count, size):
    for _ in range(count):
        (x, y), r, turn = s.somewhere(), s.dice.uniform(12, 26) * size, s.dice.randrange(360)
        s.sheet.fill(f"M0 {r} C{-r} {r * .3} {-r * .7} {-r} 0 {-r} C{r * .7} {-r} {r} {r * .3} 0 {r} Z",
                     s.sheet.fade([(0, light(s.accent, .7)),
                                   (1, mix(s.main, "#FF8AB0", .5))]), .92, f'transform="translate({x} {y}) rotate({turn}) scale(1 .6)"')


def show_embers(s, count, size):
    for _ in range(count * 2):
        (x, y), r = s.somewhere(), s.dice.uniform(3, 9) * size
        s.glow(x, y, r * 4, s.accent, .6)
        s.sheet.fill(oval(x, y, r, r * .7), light(s.accent, .6))


def show_bubbles(s, count, size):
    for _ in range(count):
        (x, y), r = s.somewhere(), s.dice.uniform(8, 34) * size
        s.sheet.fill(oval(x, y, r), s.sheet.glow([(0, "#FFFFFF", .05), (.75, s.accent, .14), (1, "#FFFFFF", .55)]))
        s.sheet.fill(oval(x - r * .38, y - r * .4, r * .2, r * .14), "#FFFFFF", .9)


SHOWS = {"confetti": show_confetti, "stars": show_stars, "petals": show_petals, "embers": show_embers,
         "bubbles": show_bubbles}


def icon(artist, row):
    art = row["art"]
    x, y, zoom = stance(art)
    reach = 312 * zoom
    return card(artist, row, (x - reach / 2, y - reach * .54, reach, reach), (256, 256))


def cutin(artist, row):
    """A wide strip that flashes past during a song: speed lines and a close face."""
    art = row["art"]
    main, second, accent = art.get("colours") or artist["look"]["colours"]
    sheet = Sheet(1080, 400)
    stage = scenes.Stage(sheet, 1080, 400, (main, second, accent), row["id"])
    deep = mix(shade(main, .35), "#1A1040", .25)
    sheet.add(f'<rect width="1080" height="400" '
              f'fill="{sheet.fade([(0, deep), (.55, main), (1, light(accent, .25))], (0, 0, 1, 0))}"/>')
    for _ in range(46):
        px, py, length, thick = stage.dice.uniform(-200, 1080), stage.dice.uniform(0, 400), stage.dice.uniform(120, 620), stage.dice.uniform(1, 7)
        sheet.fill(f"M{px} {py} L{px + length} {py - thick - length * .08} L{px + length} "
                   f"{py + thick - length * .08} Z", "#FFFFFF", stage.dice.uniform(.12, .5))
    stage.glow(740, 190, 430, "#FFFFFF", .6)
    mood = {"calm": "cool", "smile": "joy", "wink": "wink",
            "normal": "cool"}.get(art["mood"], art["mood"])  # eyes open: this is their moment
    sheet.open(f'transform="translate(744 206) rotate({-5 if art["turn"] > 0 else 4}) scale(1.52)"')
    person(sheet, artist, {**art, "turn": -abs(art["turn"]), "arms": ("down", "down"), "prop": None, "lean": 0,
                           "mood": mood})
    sheet.close()
    stage.clear = (744, 206, 250)
    stage.sparkles(14, "#FFFFFF", 20, 60)
    return sheet


def character_icon(artist, unit):
    sheet = Sheet(256, 256, (-155, -178, 310, 310))
    sheet.add(f'<rect x="-160" y="-180" width="320" height="320" '
              f'fill="{sheet.fade([(0, light(unit["colour"], .72)), (1, light(unit["colour"], .25))])}"/>')
    for r in (60, 110, 160, 210):
        sheet.line(oval(0, 40, r), "#FFFFFF", 14, .2)
    figure.draw(sheet, artist["look"], artist["look"]["stage"], artist["look"]["colours"], ("down", "down"),
                "smile" if artist["look"].get("lashes", True) is False else "joy", .3, 2)
    return sheet


def title(artist, unit):
    """A fan's badge: the artist looks out of it."""
    sheet = items.medallion(unit["colour"])
    sheet.inside(oval(128, 122, 69))
    sheet.open('transform="translate(128 130) scale(.48)"')
    figure.draw(sheet, artist["look"], artist["look"]["stage"], artist["look"]["colours"], ("down", "down"), "joy", .3, 2)
    sheet.close(2)
    return sheet


def stand(artist, mood="normal", talk=False, blink=False):
    sheet = Sheet(900, 1600, (-409, -216, 818, 1454))
    figure.draw(sheet, artist["look"], artist["look"]["stage"], artist["look"]["colours"],
                artist["look"].get("rest", ("down", "down")), mood, .25, 0, talk, blink)
    return sheet
