// The words of the pages: title, then paragraphs. A page names itself in its body's id and is shown in the game's
// language, which follows its address (#German), or else in the browser's.
const texts = {
  en: {
    privacy: ["Privacy", "We keep your game id, your progress and your purchases, so that your account is there when you come back.", "Other players see your name, your picture, your country, your results and whether you are online, never the id of your account.", "We also keep data about how you play. We may share it with our advertising partners, so that adverts fit you. Where the settings offer “Ads for me”, you can switch that off.", "You can delete your account in the settings at any time. Everything we know about it is deleted then."],
    terms: ["Terms of use", "Play fair: no cheating and no insults.", "Chips, cash and tickets belong to the game and have no value outside it.", "Games of chance are for adults only. Accounts that break the rules can be locked."]
  },
  ko: {
    privacy: ["개인정보 처리방침", "다시 돌아왔을 때 계정을 이어서 쓸 수 있도록 게임 ID, 진행 상황, 구매 내역을 보관합니다.", "다른 플레이어는 이름, 사진, 국가, 성적과 접속 여부를 볼 수 있지만 계정 ID는 절대 볼 수 없습니다.", "플레이 데이터도 보관하며, 맞춤 광고를 위해 광고 파트너와 공유할 수 있습니다. 설정에 “맞춤 광고”가 있으면 끌 수 있습니다.", "설정에서 언제든지 계정을 삭제할 수 있으며, 그때 모든 정보가 함께 삭제됩니다."],
    terms: ["이용 약관", "공정하게 플레이하세요. 부정행위와 욕설은 금지됩니다.", "칩, 캐시, 티켓은 게임 안에서만 쓰이며 게임 밖에서는 가치가 없습니다.", "확률형 게임은 성인만 이용할 수 있습니다. 규칙을 어긴 계정은 정지될 수 있습니다."]
  },
  fr: {
    privacy: ["Confidentialité", "Nous conservons ton numéro de joueur, ta progression et tes achats pour que tu retrouves ton compte à ton retour.", "Les autres joueurs voient ton nom, ta photo, ton pays, tes résultats et si tu es en ligne, jamais l’identifiant de ton compte.", "Nous conservons aussi des données sur ta façon de jouer. Nous pouvons les partager avec nos partenaires publicitaires, pour que les pubs te correspondent. Si les réglages proposent « Pubs ciblées », tu peux désactiver cela.", "Tu peux supprimer ton compte à tout moment dans les réglages. Tout ce que nous savons de lui est alors effacé."],
    terms: ["Conditions d’utilisation", "Joue franc jeu : ni triche, ni insultes.", "Les jetons, le cash et les tickets font partie du jeu et n’ont aucune valeur en dehors.", "Les jeux de hasard sont réservés aux adultes. Les comptes qui enfreignent les règles peuvent être bloqués."]
  },
  de: {
    privacy: ["Datenschutz", "Wir speichern deine Spielernummer, deinen Fortschritt und deine Käufe, damit dein Konto da ist, wenn du wiederkommst.", "Andere Spieler sehen deinen Namen, dein Bild, dein Land, deine Ergebnisse und ob du online bist, aber nie die Kennung deines Kontos.", "Wir speichern auch Daten darüber, wie du spielst. Wir können sie mit unseren Werbepartnern teilen, damit die Werbung zu dir passt. Steht in den Einstellungen „Passende Werbung“, kannst du das dort ausschalten.", "Du kannst dein Konto jederzeit in den Einstellungen löschen. Damit wird alles gelöscht, was wir darüber wissen."],
    terms: ["Nutzungsbedingungen", "Spiel fair: kein Betrug, keine Beleidigungen.", "Chips, Cash und Tickets gehören zum Spiel und haben außerhalb keinen Wert.", "Glücksspiele sind nur für Erwachsene. Konten, die gegen die Regeln verstoßen, können gesperrt werden."]
  },
  ru: {
    privacy: ["Приватность", "Мы храним твой номер игрока, твои достижения и покупки, чтобы аккаунт ждал твоего возвращения.", "Другие игроки видят твоё имя, фото, страну, результаты и то, что ты в сети, но никогда не видят идентификатор аккаунта.", "Мы храним и данные о том, как ты играешь. Мы можем передавать их рекламным партнёрам, чтобы реклама тебе подходила. Если в настройках есть «Реклама для меня», это можно отключить.", "Аккаунт можно удалить в настройках в любое время. Вместе с ним удаляется всё, что мы о нём знаем."],
    terms: ["Условия использования", "Играй честно: без обмана и оскорблений.", "Фишки, купюры и билеты — часть игры и вне её ничего не стоят.", "Азартные игры только для взрослых. Аккаунты нарушителей могут быть заблокированы."]
  },
  es: {
    privacy: ["Privacidad", "Guardamos tu número de jugador, tu progreso y tus compras para que tu cuenta siga ahí cuando vuelvas.", "Los demás jugadores ven tu nombre, tu foto, tu país, tus resultados y si estás en línea, nunca el identificador de tu cuenta.", "También guardamos datos sobre cómo juegas. Podemos compartirlos con nuestros socios publicitarios, para que los anuncios encajen contigo. Si en los ajustes aparece «Anuncios para mí», puedes desactivarlo.", "Puedes borrar tu cuenta en los ajustes cuando quieras. Entonces se borra todo lo que sabemos de ella."],
    terms: ["Condiciones de uso", "Juega limpio: sin trampas ni insultos.", "Las fichas, los billetes y los boletos son parte del juego y no tienen valor fuera de él.", "Los juegos de azar son solo para adultos. Las cuentas que incumplan las reglas pueden bloquearse."]
  },
  it: {
    privacy: ["Privacy", "Conserviamo il tuo numero di giocatore, i progressi e gli acquisti, così ritrovi il tuo account quando torni.", "Gli altri giocatori vedono il tuo nome, la foto, il Paese, i risultati e se sei online, mai l’identificativo del tuo account.", "Conserviamo anche dati su come giochi. Possiamo condividerli con i nostri partner pubblicitari, perché gli annunci siano adatti a te. Se nelle impostazioni c’è «Annunci per me», puoi disattivarlo.", "Puoi eliminare l’account dalle impostazioni in qualsiasi momento. Tutto ciò che sappiamo di esso viene cancellato."],
    terms: ["Condizioni d’uso", "Gioca pulito: niente trucchi e niente insulti.", "Gettoni, contanti e biglietti fanno parte del gioco e non hanno valore al di fuori.", "I giochi d’azzardo sono riservati agli adulti. Gli account che infrangono le regole possono essere bloccati."]
  },
  pt: {
    privacy: ["Privacidade", "Guardamos seu número de jogador, seu progresso e suas compras para que sua conta esteja aqui quando você voltar.", "Os outros jogadores veem seu nome, sua foto, seu país, seus resultados e se você está online, nunca o identificador da sua conta.", "Também guardamos dados sobre como você joga. Podemos compartilhá-los com nossos parceiros de publicidade, para que os anúncios combinem com você. Se os ajustes mostram “Anúncios para mim”, você pode desativar isso.", "Você pode excluir sua conta nos ajustes a qualquer momento. Tudo o que sabemos sobre ela é apagado."],
    terms: ["Termos de uso", "Jogue limpo: sem trapaças e sem ofensas.", "Fichas, notas e bilhetes fazem parte do jogo e não têm valor fora dele.", "Jogos de azar são só para adultos. Contas que quebram as regras podem ser bloqueadas."]
  },
  tr: {
    privacy: ["Gizlilik", "Geri döndüğünde hesabın yerinde olsun diye oyuncu numaranı, ilerlemeni ve satın aldıklarını saklıyoruz.", "Diğer oyuncular adını, resmini, ülkeni, sonuçlarını ve çevrimiçi olup olmadığını görür, hesabının kimliğini asla görmez.", "Nasıl oynadığına dair verileri de saklıyoruz. Reklamlar sana uygun olsun diye bunları reklam ortaklarımızla paylaşabiliriz. Ayarlarda “Bana özel reklam” varsa bunu kapatabilirsin.", "Hesabını ayarlardan istediğin zaman silebilirsin. O zaman hakkında bildiğimiz her şey silinir."],
    terms: ["Kullanım koşulları", "Adil oyna: hile ve hakaret yok.", "Fişler, nakit ve biletler oyunun parçasıdır ve oyun dışında değeri yoktur.", "Şans oyunları yalnızca yetişkinler içindir. Kuralları çiğneyen hesaplar kilitlenebilir."]
  },
  ja: {
    privacy: ["プライバシー", "また遊びに来たときにアカウントを続けられるよう、ゲームID、進行状況、購入履歴を保存します。", "ほかのプレイヤーには名前、写真、国、成績、オンラインかどうかが見えます。アカウントIDが見えることはありません。", "プレイ状況のデータも保存します。広告をあなたに合わせるため、広告パートナーと共有することがあります。設定に「おすすめ広告」がある場合は、オフにできます。", "アカウントは設定からいつでも削除できます。そのとき関連する情報もすべて削除されます。"],
    terms: ["利用規約", "フェアに遊びましょう。不正行為や暴言は禁止です。", "チップ、キャッシュ、チケットはゲーム内だけのもので、ゲームの外では価値がありません。", "運で決まるゲームは大人だけが遊べます。ルールに違反したアカウントは停止されることがあります。"]
  },
  zh: {
    privacy: ["隐私", "我们会保存你的游戏 ID、进度和购买记录，让你回来时账号还在。", "其他玩家能看到你的名字、头像、国家、成绩和是否在线，但永远看不到你的账号ID。", "我们也会保存你的游戏数据，并可能与广告合作伙伴共享，让广告更适合你。如果设置中有“个性化广告”，你可以将其关闭。", "你可以随时在设置中删除账号，我们所知道的一切也会随之删除。"],
    terms: ["使用条款", "公平游戏：禁止作弊，禁止辱骂。", "筹码、现金和票只属于游戏，在游戏之外没有价值。", "运气类游戏仅限成年人。违反规则的账号可能会被封禁。"]
  }
};
const names = new Intl.DisplayNames("en", {type: "language"});
const ofGame = Object.keys(texts).find(code => "#" + names.of(code) === location.hash), ofBrowser = navigator.language.slice(0, 2);
const language = ofGame || (texts[ofBrowser] ? ofBrowser : "en");
const [title, ...paragraphs] = texts[language][document.body.id];
document.documentElement.lang = language;
document.title = title;
for (const [tag, text] of [["h1", title], ...paragraphs.map(text => ["p", text])])
  document.body.appendChild(document.createElement(tag)).textContent = text;
