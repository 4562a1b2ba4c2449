"""The songs' jackets: photographs with the song's name. The large ones leave the name to the screen that shows them."""
from .marks import lettering
from .photos import lay
from .svg import Sheet

# Lines of the name: where, size, text, colour, its edge, which end stands there, weight, space between letters.
NAMES = {
    "m001": ((256, 446, 62, "CONFETTI", "#FFFFFF", "#D92A5A", "middle", 900, 2), (256, 494, 44, "SIGNAL", "#FFF3A8", "#D92A5A", "middle", 900, 16)),
    "m002": ((26, 62, 50, "NIGHT", "#FFFFFF", "#2A1A6A", "start", 900, 3), (486, 488, 50, "LINE 7", "#7AF0FF", "#2A1A6A", "end", 900, 3)),
    "m003": ((490, 450, 44, "LAST TRAM", "#FFF3D0", "#3A1040", "end", 800, 2), (490, 494, 40, "WALTZ", "#FFC97A", "#3A1040", "end", 800, 12)),
    "m004": ((256, 448, 56, "SCRAPYARD", "#FFFFFF", "#120C14", "middle", 900, 3), (256, 496, 44, "SKY", "#FFB45A", "#120C14", "middle", 900, 24)),
    "m005": ((256, 448, 58, "LEMONADE", "#FFFFFF", "#0E7A78", "middle", 900, 2), (256, 494, 42, "CARNIVAL", "#FFF08A", "#0E7A78", "middle", 900, 8)),
    "m006": ((486, 450, 42, "SNOW ON THE", "#FFFFFF", "#1A2A6A", "end", 800, 1), (486, 494, 46, "ANTENNA", "#A8DCFF", "#1A2A6A", "end", 900, 4)),
}


def jacket(song):
    sheet = Sheet(512, 512)
    lay(sheet, f"jacket/{song}_large", 0, 0, 512, 512)
    sheet.add(f'<rect width="512" height="512" fill="{sheet.fade([(.6, "#0B0A2A", 0), (1, "#0B0A2A", .5)])}"/>')
    for line in NAMES[song]:
        lettering(sheet, *line)
    return sheet
