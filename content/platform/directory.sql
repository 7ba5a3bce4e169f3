-- The local platform's directory. This runs at every start: what members have done stays, the catalogues are renewed.
-- A column may be added at the end of any table: files that are there already get it too, with its default.
-- Times are seconds since 1970.

DROP TABLE IF EXISTS product;
DROP TABLE IF EXISTS ranking;
DROP TABLE IF EXISTS achievement;
DROP TABLE IF EXISTS game;

CREATE TABLE IF NOT EXISTS member (
  no INTEGER PRIMARY KEY, nickname TEXT, picture TEXT DEFAULT '', is_valid DEFAULT 1, is_admin DEFAULT 0,
  nickname_changed DEFAULT 0, words TEXT, birth_date, gender DEFAULT 0, user_data TEXT, phone TEXT, asked_phone TEXT,
  certification, shows_online DEFAULT 1, shows_age DEFAULT 0, shows_gender DEFAULT 0, uses_address_book DEFAULT 0,
  takes_pushes DEFAULT 1, last_login, last_game, playing, is_adult DEFAULT 0, agreed_doda DEFAULT 0);
CREATE TABLE IF NOT EXISTS identity (provider TEXT, id TEXT, member, PRIMARY KEY (provider, id));  -- member 0: withdrawn
CREATE TABLE IF NOT EXISTS played (member, game, first, last, PRIMARY KEY (member, game));

CREATE TABLE IF NOT EXISTS product (id TEXT PRIMARY KEY, type, title, description, cents, won, item, quantity, is_promoted);
CREATE TABLE IF NOT EXISTS purchase (
  sequence INTEGER PRIMARY KEY AUTOINCREMENT, member, payer, product TEXT, store TEXT, data TEXT, cents, time, is_finished);

CREATE TABLE IF NOT EXISTS tie (member, other, type, PRIMARY KEY (member, other));  -- 1 follows, 2 blocks
CREATE TABLE IF NOT EXISTS relation (member, other, code, point DEFAULT 0, extra TEXT, time, PRIMARY KEY (member, other));
CREATE TABLE IF NOT EXISTS network_session (member, provider TEXT, PRIMARY KEY (member, provider));

CREATE TABLE IF NOT EXISTS message (no INTEGER PRIMARY KEY AUTOINCREMENT, sender, receiver, text TEXT, time, is_read DEFAULT 0);
CREATE TABLE IF NOT EXISTS mail (
  no INTEGER PRIMARY KEY AUTOINCREMENT, sender, receiver, type, content TEXT, sent, received,
  in_outbox DEFAULT 1, in_inbox DEFAULT 1);
CREATE TABLE IF NOT EXISTS arrival (no INTEGER PRIMARY KEY AUTOINCREMENT, member, handler TEXT, message TEXT);

CREATE TABLE IF NOT EXISTS ranking (factor INTEGER PRIMARY KEY, name, unit);
CREATE TABLE IF NOT EXISTS score (factor, period, start, member, score REAL, extra TEXT, PRIMARY KEY (factor, period, start, member));
CREATE TABLE IF NOT EXISTS achievement (id TEXT PRIMARY KEY, game, title, detail, score);
CREATE TABLE IF NOT EXISTS achieved (member, id TEXT, PRIMARY KEY (member, id));
CREATE TABLE IF NOT EXISTS game (no INTEGER PRIMARY KEY, id, name, bundle);

CREATE TABLE IF NOT EXISTS contact (name TEXT PRIMARY KEY, phone TEXT);
CREATE TABLE IF NOT EXISTS journal (no INTEGER PRIMARY KEY AUTOINCREMENT, kind TEXT, text TEXT);

-- Every product of content/world/tables/shop.txt is sold here, at the same price. Won are without tax.
INSERT OR REPLACE INTO product VALUES
  ('talvora.gem_pinch',    'inapp', 'Pinch of Gems',    '60 gems',     99,  1000, 'gem', 60,   1),
  ('talvora.gem_handful',  'inapp', 'Handful of Gems',  '330 gems',   499,  5000, 'gem', 330,  0),
  ('talvora.gem_pouch',    'inapp', 'Pouch of Gems',    '700 gems',   999, 10000, 'gem', 700,  0),
  ('talvora.gem_chest',    'inapp', 'Chest of Gems',    '1,500 gems', 1999, 20000, 'gem', 1500, 0),
  ('talvora.gem_cartload', 'inapp', 'Cartload of Gems', '4,000 gems', 4999, 50000, 'gem', 4000, 0),
  ('talvora.harvest_pack', 'inapp', 'Harvest Pack',     '300 gems and extras', 499, 5000, 'pack', 1, 0),
  ('talvora.club',         'subs',  'Village Club',     'The village gazette, every month', 299, 3000, 'club', 1, 0);

-- The platform's keeper, and four of the game server's neighbours, who are everybody's friends at the networks.
INSERT OR IGNORE INTO member (no, nickname, picture, is_admin, words) VALUES
  (1,    'Keeper',  '/portraits/1.png',    1, 'Ask me anything.'),
  (1001, 'Hazel',   '/portraits/1001.png', 0, 'Berries first!'),
  (1002, 'Barnaby', '/portraits/1002.png', 0, 'Gone fishing.'),
  (1003, 'Mina',    '/portraits/1003.png', 0, 'My geese are the loudest.'),
  (1004, 'Otto',    '/portraits/1004.png', 0, 'Timber for sale.');
INSERT OR IGNORE INTO identity VALUES
  ('FACEBOOK', 'Hazel', 1001), ('FACEBOOK', 'Barnaby', 1002), ('FACEBOOK', 'Mina', 1003), ('FACEBOOK', 'Otto', 1004),
  ('GOOGLE', 'Hazel', 1001), ('TWITTER', 'Barnaby', 1002), ('TWITTER', 'Mina', 1003);
INSERT OR IGNORE INTO played VALUES
  (1001, 10001, 1700000000, 1700000000), (1002, 10001, 1700000000, 1700000000), (1003, 10001, 1700000000, 1700000000),
  (1004, 10001, 1700000000, 1700000000), (1001, 10002, 1690000000, 1695000000);

INSERT OR REPLACE INTO game VALUES
  (10001, 'TALVORA', 'Talvora', 'com.halvarn.talvora'), (10002, 'GOOSERACE', 'Goose Race', 'com.halvarn.gooserace');
INSERT OR REPLACE INTO achievement VALUES
  ('first_trip',  10001, 'On the Road',    'Send your cart on its first trip.', 10),
  ('first_win',   10001, 'Feathers Fly',   'Win a battle.',                     20),
  ('ten_friends', 10001, 'Good Neighbour', 'Make ten friends.',                 50);
INSERT OR REPLACE INTO ranking VALUES (0, 'Richest villages', 'gold'), (1, 'Longest trips', 'metres');

INSERT OR REPLACE INTO contact VALUES
  ('Barnaby', '555-0102'), ('Grandma', '555-0100'), ('Hazel', '555-0101');
