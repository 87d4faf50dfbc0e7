#!/usr/bin/env python3
"""Draws data/pictures/start/stadium.svg: a ground on a match night, seen from high behind one goal.

    tools/pictures/stadium.py > data/pictures/start/stadium.svg

Everything is placed in metres on a real pitch and then projected: across, away from the eye, up.
"""
import math
import random

WIDTH, HEIGHT = 640, 415           # of the drawing
ZOOM, EYE = 500, 17.3              # EYE: metres above the grass
NEAREST = 22                       # what lies closer than this is out of sight
GOAL_LINE, HALFWAY = 100, 47.5
FAR_EDGE = 149                     # where the far boards stand in the drawing, from its top
SIDE, BACK, CORNER = 41, 108, 16   # the boards: half their width, their far end, the radius of their corners

LINE = 'fill="#effff8" fill-opacity="0.8"'
SHIRTS = ["#7fa6d6"] * 5 + ["#5d84b8"] * 6 + ["#b9cde8"] * 3 + ["#4da3ff"] * 3 + ["#e9f1fb", "#f2c98a", "#d98a8a"]


def project(x, z, y=0.0):
    return WIDTH / 2 + ZOOM * x / z, FAR_EDGE + ZOOM * (EYE - y) / z - ZOOM * EYE / BACK


def area(points, look):
    print('<path d="M' + " ".join("%.1f,%.1f" % project(*point) for point in points) + f'Z" {look}/>')


def steps(start, end, step):
    count = max(1, int((end - start) / step))
    return [start + (end - start) * i / count for i in range(count)]


def around(outside, step):
    """Points all around the ground, so many metres outside the boards, from the near left to the near right."""
    radius = CORNER + outside
    bends = max(6, int(math.pi / 2 * radius / step))
    angles = [math.pi / 2 * i / bends for i in range(bends)]
    half = [(-SIDE - outside, z) for z in steps(NEAREST, BACK - CORNER, step)]
    half += [(CORNER - SIDE - radius * math.cos(a), BACK - CORNER + radius * math.sin(a)) for a in angles]
    half += [(x, BACK + outside) for x in steps(CORNER - SIDE, 0, step)]
    return half + [(-x, z) for x, z in reversed(half)]


def ribbon(inner, low, outer, high, look):
    area([(x, z, low) for x, z in around(inner, 4)] + [(x, z, high) for x, z in reversed(around(outer, 4))], look)


def crowd():
    rows, walkway = 26, 12
    people = {}
    for row in range(rows):
        if row == walkway:
            continue
        height = row / (rows - 1)
        for seat, (x, z) in enumerate(around(0.6 + 26 * height, 0.78)):
            if seat % 19 == 0 or random.random() < 0.16:  # an aisle, or an empty seat
                continue
            at = project(x + random.uniform(-0.15, 0.15), z, 1.7 + 14.6 * height)
            if -1 < at[0] < WIDTH + 1 and at[1] < HEIGHT:
                light = round((1 - 0.55 * height) * random.choice((0.45, 0.7, 0.95)) * 5) / 5
                look = (random.choice(SHIRTS), light, 1.1 if z > 60 else 1.5)
                people.setdefault(look, []).append("M%.1f,%.1fh0" % at)
    for (shirt, light, size), places in sorted(people.items()):
        print(f'<path d="{"".join(places)}" stroke="{shirt}" stroke-opacity="{light}" stroke-width="{size}" '
              'stroke-linecap="round"/>')


def line(x0, z0, x1, z1, half=0.1):
    if x0 == x1:
        area([(x0 - half, z0), (x0 + half, z0), (x1 + half, z1), (x1 - half, z1)], LINE)
    else:
        half *= 1.6  # lines across would vanish in the distance
        area([(x0, z0 + half), (x1, z0 + half), (x1, z0 - half), (x0, z0 - half)], LINE)


def arc(z, start, end, radius=9.15, half=0.1):
    angles = [start + (end - start) * i / 72 for i in range(73)]
    outer = [((radius + half) * math.sin(a), z + (radius + half * 1.3) * math.cos(a)) for a in angles]
    inner = [((radius - half) * math.sin(a), z + (radius - half * 1.3) * math.cos(a)) for a in reversed(angles)]
    area(outer + inner, LINE)


def box_before_goal(half_width, depth):
    line(-half_width, GOAL_LINE - depth, half_width, GOAL_LINE - depth)
    for x in (-half_width, half_width):
        line(x, GOAL_LINE, x, GOAL_LINE - depth)


def markings():
    for i in range(0, 16, 2):
        far, near = GOAL_LINE - 5.25 * i, max(GOAL_LINE - 5.25 * (i + 1), NEAREST)
        area([(-34, far), (34, far), (34, near), (-34, near)], 'fill="#d8fff0" fill-opacity="0.05"')
    line(-34, GOAL_LINE, 34, GOAL_LINE)
    line(-34, HALFWAY, 34, HALFWAY)
    for x in (-34, 34):
        line(x, GOAL_LINE, x, NEAREST)
    box_before_goal(20.16, 16.5)
    box_before_goal(9.16, 5.5)
    arc(HALFWAY, 0, 2 * math.pi)
    opening = math.acos(5.5 / 9.15)
    arc(GOAL_LINE - 11, math.pi - opening, math.pi + opening)
    for z in (HALFWAY, GOAL_LINE - 11):
        x, y = project(0, z)
        print(f'<ellipse cx="{x}" cy="{y:.1f}" rx="{ZOOM * 0.3 / z:.1f}" ry="{ZOOM * 0.48 * EYE / z / z:.2f}" {LINE}/>')


def goal():
    corners = [project(-3.66, GOAL_LINE), project(-3.66, GOAL_LINE, 2.44), project(3.66, GOAL_LINE, 2.44),
               project(3.66, GOAL_LINE)]
    print('<path d="M' + " ".join("%.1f,%.1f" % corner for corner in corners) +
          '" fill="#ffffff" fill-opacity="0.15" stroke="#ffffff" stroke-width="0.9"/>')


random.seed(7)
print(f'''<svg xmlns="http://www.w3.org/2000/svg" width="{WIDTH}" height="{HEIGHT}" viewBox="0 0 {WIDTH} {HEIGHT}">
<!-- made by tools/pictures/stadium.py -->
<defs>
<linearGradient id="grass" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#2b7d5c"/><stop offset="0.3" stop-color="#1c6149"/><stop offset="1" stop-color="#0b2c29"/></linearGradient>
<linearGradient id="seats" gradientUnits="userSpaceOnUse" x1="0" y1="66" x2="0" y2="{FAR_EDGE}"><stop offset="0" stop-color="#0b1526"/><stop offset="1" stop-color="#21406a"/></linearGradient>
<linearGradient id="roof" gradientUnits="userSpaceOnUse" x1="0" y1="30" x2="0" y2="70"><stop offset="0" stop-color="#1c2f4c"/><stop offset="1" stop-color="#0a1220"/></linearGradient>
<radialGradient id="pool" gradientUnits="userSpaceOnUse" cx="320" cy="0" r="330" gradientTransform="translate(0 {FAR_EDGE + 55}) scale(1 0.42)"><stop offset="0" stop-color="#c8ffe4" stop-opacity="0.30"/><stop offset="0.6" stop-color="#8fe0bd" stop-opacity="0.08"/><stop offset="1" stop-color="#8fe0bd" stop-opacity="0"/></radialGradient>
<radialGradient id="dusk" gradientUnits="userSpaceOnUse" cx="320" cy="0" r="430" gradientTransform="translate(0 {FAR_EDGE + 20}) scale(1 0.72)"><stop offset="0.35" stop-color="#08101c" stop-opacity="0"/><stop offset="1" stop-color="#08101c" stop-opacity="0.85"/></radialGradient>
</defs>''')
ribbon(0, 1, 27, 16, 'fill="url(#seats)"')
crowd()
ribbon(27, 16, 29, 19, 'fill="#070e1a"')
ribbon(29, 19, 12, 22.5, 'fill="url(#roof)"')
ribbon(12, 22.5, 12, 22.9, 'fill="#9cc7f5" fill-opacity="0.6"')
ribbon(0, 0, 0, 1.25, 'fill="#4da3ff" fill-opacity="0.8"')
area(around(0, 3), 'fill="url(#grass)"')
markings()
goal()
area(around(0, 3), 'fill="url(#pool)"')
print(f'<rect y="{project(0, BACK + 12, 23.1)[1]:.1f}" width="{WIDTH}" height="{HEIGHT}" fill="url(#dusk)" fill-opacity="0.9"/>')
print("</svg>")
