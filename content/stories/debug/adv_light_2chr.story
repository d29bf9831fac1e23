title Two idols in five lights
scene stage Tovane Selka
- stage
scene roof Tovane Selka
- roof
scene street Tovane Selka
- street
scene cafe_night Tovane Selka
- cafe_night
scene road Tovane Selka
- road
