title One idol in every light
scene theatre Mirea
- theatre
scene theatre_rain Mirea
- theatre_rain
scene stage Mirea
- stage
scene hall Mirea
- hall
scene wings Mirea
- wings
scene lobby Mirea
- lobby
scene studio Mirea
- studio
scene park Mirea
- park
scene cafe Mirea
- cafe
scene cafe_night Mirea
- cafe_night
scene street Mirea
- street
scene roof Mirea
- roof
scene harbour Mirea
- harbour
scene attic Mirea
- attic
scene road Mirea
- road
