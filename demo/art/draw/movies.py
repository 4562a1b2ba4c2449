"""Short movies that show how to play, picture by picture. Each runs round and round."""
from .marks import CORAL, CYAN, GOLD
from .svg import Sheet, light, oval, shade, star

WIDTH, HEIGHT, SECONDS, RATE = 640, 520, 3, 20
BEAT = SECONDS / 4
HORIZON, LINE, LANE = 10, 380, 142  # where lanes meet, where notes are hit, how wide a lane is there
APPROACH = 1.6                      # the larger, the slower notes come
FAR = APPROACH * 1.6                # seconds before its hit in which a note is on the road

# What comes in each movie: (kind, lane, the beat on which it is hit[, how many beats it is held]).
MOVIES = {
    "how_to_tap": [("tap", 1, 1), ("tap", 2, 2), ("tap", 1, 3)],
    "how_to_hold": [("hold", 1, 1, 2)],
    "how_to_flick": [("flick", 1, 1), ("flick", 2, 3)],
    "how_to_hit_together": [("tap", 0, 1), ("tap", 3, 1), ("tap", 1, 3), ("tap", 2, 3)],
}
COLOURS = {"tap": CYAN, "hold": GOLD, "flick": CORAL}


def place(lane, seconds):
    """Where something is that reaches the line in so many seconds, and how large."""
    near = 1 / (1 + 3 * max(seconds, -.08) / APPROACH)
    return WIDTH / 2 + (lane - 1.5) * LANE * near, HORIZON + (LINE - HORIZON) * near, near


def road(sheet):
    sheet.add(f'<rect width="{WIDTH}" height="{HEIGHT}" fill="{sheet.fade([(0, "#3A2F8F"), (1, "#15143A")])}"/>')
    for x, colour in ((120, CORAL), (520, CYAN), (320, "#A79BFF")):
        sheet.fill(f"M{x} 0 L{x + 30} 0 L{x * 1.3 - 20} 300 L{x * 1.3 - 170} 300 Z",
                   sheet.fade([(0, colour, .35), (1, colour, 0)]))
    edge = [place(lane, s)[:2] for lane, s in ((-.5, FAR), (3.5, FAR), (3.5, -.5), (-.5, -.5))]
    below = [(WIDTH / 2 + (x - WIDTH / 2) * 1.36, HEIGHT) for x, _ in edge[2:]]
    outline = "M" + " L".join(f"{x} {y}" for x, y in edge[:2] + below) + " Z"
    sheet.fill(outline, "#0E0D30", .82)
    for lane in range(5):
        x, y, _ = place(lane - .5, FAR)
        far = WIDTH / 2 + (lane - 2) * LANE * 1.37
        sheet.line(f"M{x} {y} L{far} {HEIGHT}", "#8AA0FF", 3, .7)
    for lane in range(4):
        x, y, _ = place(lane, 0)
        sheet.add(f'<rect x="{x - 60}" y="{y - 20}" width="120" height="40" rx="20" fill="#15143A" '
                  f'stroke="#FFFFFF" stroke-width="3" opacity=".9"/>')


def bar(sheet, kind, x, y, near):
    colour, wide, high = COLOURS[kind], 62 * near, 20 * near
    for grow, paint in ((4, shade(colour, .7)), (1, "#FFFFFF"), (-3, colour)):
        w, h = wide + grow * near, high + grow * near
        sheet.add(f'<rect x="{x - w}" y="{y - h}" width="{2 * w}" height="{2 * h}" rx="{h}" fill="{paint}"/>')
    sheet.add(f'<rect x="{x - wide * .5}" y="{y - high * .3}" width="{wide}" height="{high * .6}" rx="{high * .3}" fill="#FFFFFF"/>')


def arrow(sheet, x, y, near):
    path = f"M{x - 30 * near} {y - 34 * near} L{x} {y - 66 * near} L{x + 30 * near} {y - 34 * near}"
    sheet.line(path, "#FFFFFF", 20 * near)
    sheet.line(path, CORAL, 11 * near)


def burst(sheet, x, y, since):
    if not 0 <= since < .35:
        return
    share = since / .35
    sheet.line(oval(x, y, 40 + 70 * share, 16 + 30 * share), "#FFFFFF", 7 * (1 - share) + .5, 1 - share)
    sheet.fill(star(x, y - 10, 34 + 60 * share, 8, 8, share), light(GOLD, .5), .9 * (1 - share))


def finger(sheet, x, y, down):
    """Its tip is at x, y; lifted it hangs a little lower."""
    y += 0 if down else 26
    if down:
        sheet.add(f'<ellipse cx="{x}" cy="{y}" rx="54" ry="22" fill="#FFFFFF" opacity=".45"/>')
    turn = f'transform="rotate(-14 {x} {y})"'
    sheet.add(f'<rect x="{x - 27}" y="{y - 12}" width="54" height="260" rx="27" fill="#FFE3D3" stroke="#3A1F4D" stroke-width="5" {turn}/>')
    sheet.add(f'<rect x="{x - 14}" y="{y - 2}" width="28" height="34" rx="13" fill="#FF9DB8" {turn}/>')


def draw(name, now):
    """The sheet at so many seconds."""
    # The next round's are on their way before this one is over.
    notes = [(kind, lane, BEAT * beat + start, *(BEAT * beats for beats in held))
             for start in (0, SECONDS) for kind, lane, beat, *held in MOVIES[name]]
    sheet = Sheet(WIDTH, HEIGHT)
    road(sheet)
    for kind, lane, hit, *held in notes:
        left = hit - now
        if left > FAR:
            continue
        if held:
            end = min(left + held[0], FAR)
            if end > 0:
                (x, y, a), (u, v, b) = place(lane, max(left, 0)), place(lane, end)
                sheet.fill(f"M{x - 50 * a} {y} L{u - 50 * b} {v} L{u + 50 * b} {v} L{x + 50 * a} {y} Z", GOLD, .6)
                bar(sheet, kind, u, v, b)
                if left <= 0:
                    bar(sheet, kind, x, y, a)
                    burst(sheet, x, y, -left % .35)
            else:
                burst(sheet, *place(lane, 0)[:2], -end)
        twins = [other for other in notes if other[2] == hit]
        if left > 0 and len(twins) > 1 and lane == twins[0][1]:
            (x, y, near), (u, _, _) = place(lane, left), place(twins[1][1], left)
            sheet.line(f"M{x} {y} L{u} {y}", "#FFFFFF", 7 * near, .8)
        if left > 0:
            bar(sheet, kind, *place(lane, left))
            if kind == "flick":
                arrow(sheet, *place(lane, left))
        elif not held:
            burst(sheet, *place(lane, 0)[:2], -left)

    # One finger for each note that is hit at the same time; it waits over the next one.
    times = sorted({note[2] for note in notes})
    due = next((t for t in times if now < t + .3), times[-1])
    for kind, lane, hit, *held in notes:
        if hit != due:
            continue
        x, y, _ = place(lane, 0)
        since = now - hit
        down = 0 <= since < (held[0] if held else .16)
        flicked = 130 * min(max(since, 0) / .16, 1) if kind == "flick" else 0
        finger(sheet, x, y - flicked, down)
    return sheet
